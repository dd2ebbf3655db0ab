/*
 * Checks how the focus manager picks a view and informs it, with recording objects in place of
 * drawn views. Each test builds a new manager through the shared setup, so registrations don't
 * carry over. Focus that the manager sets itself shows in its current view and in the recorded
 * calls; a request to the system shows only in the mock, which moves no focus.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test, vi } from "vitest";
import { createFocusManager, type RegisteredView } from "./focusManager";

type Members = Omit<RegisteredView["props"], "id">;

/** Two groups with members, both inside another group; the calls of all views are recorded in order. */
function setUp() {
  // Calls back at once, so that a test can check its callback right after the request.
  const forceFocus = vi.fn((_group: string, _item: string, done: () => void) => done());
  const host = createMemoryHost({ os: "ios", isTV: true });
  installHost({ ...host, focusableManager: { forceFocus, setPreferredFocus: vi.fn() } });
  const manager = createFocusManager();
  const calls: string[] = [];
  const add = (isGroup: boolean, id: string, members: Members = {}) => {
    const call = (name: string) => () => void calls.push(`${id} ${name}`);
    const component: RegisteredView = {
      isGroup,
      props: { id, ...members },
      setFocus: call("setFocus"),
      blur: call("blur"),
      hasReceivedFocus: call("hasReceivedFocus"),
      hasLostFocus: call("hasLostFocus"),
    };
    manager.register({ id, component });
  };
  // The two flags lead to different members: the search for initialFocus takes the groups in order
  // and finds a, while preferredFocus leads through second to c.
  add(true, "screen");
  add(true, "first", { parentFocusableGroupId: "screen" });
  add(true, "second", { parentFocusableGroupId: "screen", preferredFocus: true });
  add(false, "a", { groupId: "first", initialFocus: true });
  add(false, "b", { groupId: "second", initialFocus: true });
  add(false, "c", { groupId: "second", preferredFocus: true });
  return { manager, calls, forceFocus, add };
}

test("the view that loses the focus is informed before the one that gets it", () => {
  const { manager, calls } = setUp();
  manager.setFocus("a");
  // Empties the array in place, because the recorders keep pushing to this one.
  calls.length = 0;
  manager.setFocus("b", { value: "down" });
  expect(calls).toEqual(["a blur", "a hasLostFocus", "b setFocus", "b hasReceivedFocus"]);
  manager.unregister("b");
  expect(manager.getCurrentFocus()).toBeUndefined();
});

test("a group starts with its own members, or with those of the first group in it", () => {
  const { manager, add } = setUp();
  manager.forceFocusOnInitialFocusable({ groupId: "screen" });
  expect(manager.getCurrentFocus()?.props.id).toBe("a");
  add(false, "direct", { groupId: "screen" });
  // Now that screen has a member of its own, its groups are not searched; nothing is found, and
  // the focus stays on a.
  manager.forceFocusOnInitialFocusable({ groupId: "screen" });
  expect(manager.getCurrentFocus()?.props.id, "no member of its own is the initial one").toBe("a");
});

test("the system's focus goes where the groups prefer it, on screens that start in their content", () => {
  const { manager, forceFocus, add } = setUp();
  const callback = vi.fn();
  manager.setInitialAppFocus({ groupId: "screen", initialFocusOnContent: false, callback });
  expect(forceFocus).not.toHaveBeenCalled();
  manager.setInitialAppFocus({ groupId: "screen", initialFocusOnContent: true, callback });
  expect(forceFocus).toHaveBeenCalledExactlyOnceWith("second", "c", expect.any(Function));
  expect(callback).toHaveBeenCalledOnce();
  // For a moment, two screens may draw views with the same id.
  add(false, "c", { groupId: "second", preferredFocus: true });
  // The second c took the place of the first, so only b is left in the group, and it is not
  // preferred.
  manager.unregister("c");
  manager.setInitialAppFocus({ groupId: "screen", initialFocusOnContent: true });
  expect(forceFocus, "what is gone gets no focus").toHaveBeenCalledOnce();
});

test("a group with the id of the screen around it passes the focus on", () => {
  const { manager, forceFocus, add } = setUp();
  // Replaces the earlier first and is its own parent. The search has to leave out the group
  // itself, or it would pick it again without end.
  add(true, "first", { parentFocusableGroupId: "first", preferredFocus: true });
  add(false, "row", { groupId: "first", preferredFocus: true });
  manager.setInitialAppFocus({ groupId: "first", initialFocusOnContent: true });
  expect(forceFocus).toHaveBeenCalledExactlyOnceWith("first", "row", expect.any(Function));
});
