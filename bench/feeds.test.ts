/*
 * Allows twelve loaded feeds 60 storage calls together, which is five per feed on average.
 */
import { expect, test } from "vitest";
import { measureFeedRequests } from "./feeds";

test("the feeds of one screen share their reads of the device's storage", async () => {
  const { feeds, storageCalls } = await measureFeedRequests();
  expect(feeds).toBe(12);
  expect(storageCalls).toBeLessThanOrEqual(60);
});
