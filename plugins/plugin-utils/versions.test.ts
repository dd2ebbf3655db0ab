import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Utils as oldUtils } from "./version0";
import { Utils } from "./version1";

const NOW = 1_800_000_000;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["Date"], now: NOW * 1000 + 999 });
});
afterEach(() => vi.useRealTimers());

test("a token is good for the whole second in which it ends", () => {
  expect([NOW - 1, NOW].map(Utils.isTokenExpired)).toEqual([true, false]);
  const until = Utils.unixTimestampFromNowAppendingTimestamp;
  expect([60, " 60 ", ""].map(until)).toEqual([NOW + 60, NOW + 60, NOW]);
  expect(oldUtils.unixTimestampFromNowAppendingTimestamp(60)).toBe(NOW + 60);
  for (const delta of ["abc", null, true]) {
    expect(() => until(delta)).toThrow(`Invalid delta value, got: ${delta}, expected number`);
  }
});

test.each([
  [undefined, false],
  [{ plugin_type: "player" }, true],
  [{ targetScreen: { plugin_type: "player" } }, true],
  [{ plugin_type: "player", targetScreen: { plugin_type: "general" } }, false],
  [{ plugin_type: "player", targetScreen: null }, false],
])("whether a hook before %j stands before the player: %s", (payload, expected) => {
  expect(Utils.isPlayerHook(payload)).toBe(expected);
});

test.each([
  ["android", "Warning"],
  // Browsers' dialogs have no title.
  ["samsung_tv", ""],
])("a question on %s has the button to cancel first, and then the dangerous one", (os, title) => {
  const host = createMemoryHost({ os, isTV: true });
  installHost(host);
  const answers: string[] = [];
  Utils.showConfirmationDialog({
    title: "Warning",
    message: "Delete your account?",
    okButtonText: "Delete",
    cancelButtonText: "Keep",
    confirmCompletion: () => answers.push("deleted"),
    cancelCompletion: () => answers.push("kept"),
  });
  const [alert] = host.alerts;
  expect(alert).toMatchObject({
    title,
    message: "Delete your account?",
    buttons: [{ text: "Keep" }, { text: "Delete", style: "destructive" }],
  });
  for (const { onPress } of alert?.buttons ?? []) onPress?.();
  expect(answers).toEqual(["kept", "deleted"]);
});
