import { expect, test } from "vitest";
import { measureSignedInCheck } from "./signIn";

test("who is signed in waits for few answers of the device before their first film, and then for none", async () => {
  const { first, later } = await measureSignedInCheck();
  expect(first.storageCalls).toBeLessThanOrEqual(8);
  expect(later.storageCalls).toBe(0);
});
