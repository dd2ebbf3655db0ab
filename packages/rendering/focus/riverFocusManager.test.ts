/*
 * Checks when a screen's focus request is forced onto the first element, and how group ids are
 * built. The manager's map of screens and its first-screen flag outlive each call, so the steps of
 * the first test depend on their order.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { focusManager } from "./focusManager";
import { riverFocusManager } from "./riverFocusManager";

const groupId = riverFocusManager.screenFocusableGroupId({ screenId: "home" });
const force = vi.spyOn(focusManager, "forceFocusOnInitialFocusable");
beforeEach(() => void force.mockClear());

function isForced(request: { previousAction?: string; isDeepLink?: boolean } = {}) {
  const screenFocusedOnItem = vi.fn();
  force.mockClear();
  riverFocusManager.focusOnSelectedItem({
    screenFocusableGroupId: groupId,
    screenFocusedOnItem,
    previousAction: "POP",
    ...request,
  });
  // Both paths must report back: the unforced one directly, the forced one through the callback
  // given to the spied method.
  expect(screenFocusedOnItem).toHaveBeenCalledTimes(1);
  return force.mock.calls.length > 0;
}

test("the first screen, a new one and a remembered one start on their first element", () => {
  expect(isForced()).toBe(true);
  expect(isForced()).toBe(false);
  expect(isForced({ previousAction: "PUSH" })).toBe(true);
  expect(isForced({ isDeepLink: true })).toBe(true);

  riverFocusManager.setScreenFocusableData({ screenFocusableGroupId: groupId, itemIndex: 4 });
  expect(riverFocusManager.screenFocusableData({ screenFocusableGroupId: groupId })).toEqual(
    expect.objectContaining({ itemIndex: 4 }),
  );
  expect(isForced()).toBe(true);
  riverFocusManager.clearScreenData({ screenId: "home" });
  // Clearing one screen stores null under its id, which does not count as remembered.
  expect(isForced()).toBe(false);
  riverFocusManager.clearAllScreensData();
  // The map is empty again, but the flag is still set, so this is no first screen.
  expect(isForced()).toBe(false);
});

test("a screen inside a container is another one than the same screen outside", () => {
  expect(groupId).toBe("RiverFocusableGroup-home");
  for (const isInsideContainer of [true, false]) {
    expect(riverFocusManager.screenFocusableGroupId({ screenId: "home", isInsideContainer })).toBe(
      "RiverFocusableGroup-home-isInsideContainer",
    );
  }
});
