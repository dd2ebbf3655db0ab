/*
 * Runs focus managers on small graphs of sketched elements and checks who ends up with the focus,
 * which events the elements receive and how often subscribers are called. Each test draws its own
 * graph with a new manager, so no focus carries over. Props are changed in place, which the
 * manager cannot notice; a test must therefore call open or close itself, as a mounted element
 * does after an update.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test, vi } from "vitest";
import { createFocusManager } from "./focusManager";
import { createGraph, type ElementSketch } from "./testing/graph";

// The manager reports the focused id to the installed host, so each test gets a new one.
beforeEach(() => installHost(createMemoryHost({ os: "android", isTV: true })));

/** A manager that treats the elements as drawn. */
function draw(sketches: Record<string, ElementSketch>) {
  const graph = createGraph(sketches);
  const manager = createFocusManager();
  // The order of the keys matters: the last attached element that lies in no other one counts as
  // the topmost screen.
  for (const id of Object.keys(sketches)) manager.attach(graph.get(id));
  return { ...graph, manager, focusedId: () => manager.focused?.props.id ?? null };
}

/**
 * Two rows, one above the other. Down from a or b names the row second, not its cell, so the move
 * has to find its own way in to c.
 */
const rails: Record<string, ElementSketch> = {
  content: { contents: ["first", "second"] },
  first: { down: "second", contents: ["a", "b"] },
  second: { up: "first", contents: ["c"] },
  a: { right: "b", down: "second" },
  b: { left: "a", down: "second" },
  c: { up: "first" },
};

test("all elements on the way are informed of a move, and only the last one keeps the focus", () => {
  const { manager, get, log, focusedId } = draw(rails);
  manager.setFocus(get("a"));
  log.length = 0;
  const listener = vi.fn();
  manager.subscribe(listener);
  manager.setFocus(get("a").props.nextFocusDown, { direction: "down" });
  // The way is second, then c. The old element is blurred first, and second gets a blur right
  // after its focus because it is only passed through.
  expect(log).toEqual(["blur a down", "focus second down", "blur second down", "focus c down"]);
  expect(focusedId()).toBe("c");
  expect(manager.isFocused("c")).toBe(true);
  // A move is announced once at its end, not for each element on the way.
  expect(listener).toHaveBeenCalledTimes(1);
});

test("a listener may send the focus elsewhere", () => {
  const { manager, get, focusedId } = draw(rails);
  const a = get("a");
  // This moves the focus while the first move is still running. When that one resumes, it finds b
  // focused instead of a and announces nothing.
  a.onFocus = () => manager.setFocus(get("b"));
  manager.setFocus(a);
  expect(focusedId()).toBe("b");
});

test("a screen that is still loading gets the focus as soon as one of its elements opens", () => {
  const { manager, get, focusedId } = draw({
    content: { contents: ["row"] },
    row: { blockFocus: true },
  });
  manager.setFocus(get("content"));
  expect(focusedId()).toBe("content");
  Object.assign(get("row").props, { blockFocus: false });
  // No request is waiting, since content took the focus itself. Opening enters the focused element
  // again and now gets as far as row.
  manager.open();
  expect(focusedId()).toBe("row");
});

test("a request that is refused holds until the next move", () => {
  const { manager, get, focusedId } = draw({ a: {}, b: { blockFocus: true }, c: {} });
  const open = () => {
    Object.assign(get("b").props, { blockFocus: false });
    manager.open();
  };
  manager.setFocus(get("a"));
  manager.setFocus(get("b"));
  // A successful move clears the waiting request for b, so opening b afterwards leaves the focus
  // on c.
  manager.setFocus(get("c"));
  open();
  expect(focusedId()).toBe("c");
  Object.assign(get("b").props, { blockFocus: true });
  manager.setFocus(get("b"));
  open();
  expect(focusedId()).toBe("b");
});

/**
 * Detaching the focused element queues its replacement as a microtask. Awaiting a resolved promise
 * continues after that one, because it was queued earlier.
 */
const settle = () => Promise.resolve();

test.each([
  { goes: ["a"], heir: "b", why: "its sibling" },
  { goes: ["a", "b"], heir: "first", why: "what held it" },
  { goes: ["a", "b", "first"], heir: "c", why: "what holds that" },
  { goes: ["a", "b", "first", "second", "c", "content"], heir: null, why: "nobody" },
])("when $goes go, $why takes the focus", async ({ goes, heir }) => {
  const { manager, get, focusedId } = draw(rails);
  manager.setFocus(get("a"));
  const listener = vi.fn();
  manager.subscribe(listener);
  // A list that is no longer drawn gives the focus to none of its items.
  if (goes.includes("b")) get("first").getEntrance = undefined;
  // Only the removal of a, which has the focus, queues a replacement. By the time it runs, the
  // others are no longer drawn either and cannot inherit, and listeners are called once.
  for (const id of goes) manager.detach(get(id));
  await settle();
  expect(focusedId()).toBe(heir);
  expect(listener).toHaveBeenCalledTimes(1);
});

test("an element that replaces the focused one keeps the focus, another one with the same id does not", async () => {
  const { manager, get, log, focusedId } = draw({ a: { right: "b" }, b: {} });
  const [namesake, successor] = [createGraph({ a: {} }).get("a"), createGraph({ a: {} }).get("a")];
  manager.setFocus(get("a"));
  log.length = 0;
  // The focused element is still drawn, so there is nothing to replace and the namesake is merely
  // added.
  manager.attach(namesake);
  expect(manager.focused).toBe(get("a"));
  manager.detach(get("a"));
  // Attached before the queued replacement runs, so it takes over by its id without blur or focus;
  // the microtask then finds nothing to do.
  manager.attach(successor);
  await settle();
  expect(manager.focused).toBe(successor);
  expect(focusedId()).toBe("a");
  expect(log).toEqual([]);
});

test("an element that is no longer drawn gets no focus", () => {
  const { manager, get, focusedId } = draw({ a: {}, b: {} });
  manager.setFocus(get("a"));
  manager.detach(get("b"));
  // Refused before any way is searched, so it does not become a waiting request either.
  manager.setFocus(get("b"));
  expect(focusedId()).toBe("a");
});

test("a focused element that is disabled passes the focus on", () => {
  const { manager, get, focusedId } = draw(rails);
  manager.setFocus(get("a"));
  Object.assign(get("a").props, { disableFocus: true });
  manager.close(get("a"));
  expect(focusedId()).toBe("b");
});

test("after a reset nothing has the focus, and the screen on top can be asked for it", () => {
  const { manager, get, log, focusedId } = draw({ menu: {}, ...rails });
  manager.setFocus(get("b"));
  manager.resetFocus();
  expect(focusedId()).toBeNull();
  expect(log.at(-1)).toBe("blur b");
  // Both menu and content lie in no other element. Content was attached later and counts as the
  // top screen; the way into it leads over first to a.
  manager.setupInitialFocus(null, true);
  expect(focusedId()).toBe("a");
});
