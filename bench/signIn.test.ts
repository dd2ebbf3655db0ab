/*
 * Fails when the check before a film needs more than nine storage calls at first, or any
 * afterwards.
 */
import { expect, test } from "vitest";
import { measureSignedInCheck } from "./signIn";

test("a signed-in viewer's first film needs few reads of the device's storage, and later ones none", async () => {
  const { first, later } = await measureSignedInCheck();
  expect(first.storageCalls).toBeLessThanOrEqual(9);
  expect(later.storageCalls).toBe(0);
});
