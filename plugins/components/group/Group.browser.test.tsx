/*
 * Checks groups in a real browser, mostly by opening a whole screen, pressing direction keys and
 * reading which entry has the focus and how high its cell stands. Feeds can be served, emptied or
 * unloaded in the middle of a test, so waiting with expect.poll or expect.element comes before
 * steps that depend on drawing or scrolling. The tests about returning to a screen share the
 * global focusTrails, which has to be ended again afterwards. The last test renders Group directly
 * with a plugin of its own, to record the props that children receive.
 */
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { focusTrails } from "@sunvale/rendering/focus/focusTrails";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { riverLogger } from "@sunvale/rendering/screens/loggers";
import { createStage, pressAtOnce } from "@sunvale/rendering/screens/testing/stage";
import { flushSync } from "react-dom";
import { View } from "react-native";
import { expect, it, onTestFinished, vi } from "vitest";
import { render } from "vitest-browser-react";
import { component, entriesOf, fedBy, openScreen, redrawnDuring } from "../testing/openScreen";
import { Group } from "./Group";
import { extractId } from "./groupLayout";

/**
 * Without a limit the rail takes all the entries that the children before it have left over.
 */
const rail = (id: string, item_limit?: number) =>
  component("horizontal_list_kf", { id, rules: { item_limit } });
const header = (id: string) => component("group-info-kf", { id });

/**
 * The id is also the name of the group's feed, so the keys of feeds and the names given to serve
 * are group ids.
 */
const group = (id: string, ui_components: ReturnType<typeof component>[], rules = {}) =>
  component("group-kf", { id, ui_components, rules, ...fedBy(id) });

/**
 * Entry ids are the name followed by an index: feed("mine", 2) holds mine0 and mine1.
 */
const feed = (name: string, count: number) => ({
  id: name,
  title: `Title of ${name}`,
  entry: entriesOf(name, count),
});

it("takes the focus only while it has entries, however often they come and go", async () => {
  const components = ["first", "mine", "last"].map((id) =>
    group(id, [header("title"), rail("row")]),
  );
  const { focusedEntry, move, serve, view } = await openScreen({
    components,
    feeds: { first: feed("first", 3), mine: feed("mine", 0), last: feed("last", 3) },
  });
  await expect.poll(focusedEntry).toBe("first0");
  // The middle group is still empty, so one key leads straight from the first group to the last.
  expect(await move("down")).toBe("last0");

  // Two rounds show that the group can become focusable again after it has been hidden once.
  for (const count of [2, 1]) {
    serve("mine", feed("mine", count));
    await expect.element(view.getByText("mine0")).toBeVisible();
    expect(await move("up")).toBe("mine0");
    serve("mine", feed("mine", 0));
    await expect.element(view.getByText("mine0")).not.toBeInTheDocument();
    // The focused entry has just been removed with its group, and the focus must land in a group
    // that still has entries.
    await expect.poll(focusedEntry).toBe("last0");
    // Up reaches the first group and down comes back, so the emptied group is passed over in both
    // directions.
    expect(await move("up", "down")).toBe("last0");
  }
});

it("leaves the rest of a screen open when its feed fails", async () => {
  const components = ["first", "lost", "last"].map((id) =>
    group(id, [header("title"), rail("row")]),
  );
  // No feed is given for "lost", which makes its request fail.
  const { focusedEntry, move } = await openScreen({
    components,
    feeds: { first: feed("first", 3), last: feed("last", 3) },
  });
  await expect.poll(focusedEntry).toBe("first0");
  expect(await move("down")).toBe("last0");
  expect(await move("up")).toBe("first0");
});

it("shows its header above its empty state, also when it has no source", async () => {
  const named = (id: string, title: string) => ({
    ...header(id),
    localizations: { en: { title_override: title } },
  });
  const children = (title: string) => [
    named("title", title),
    component("empty_group_component", { id: "nothing" }),
  ];
  // The first group has a feed without entries, the second has no feed configured at all. Both
  // must show the header's own title.
  const { view } = await openScreen({
    components: [
      group("mine", children("My films")),
      component("group-kf", { id: "unfed", ui_components: children("More") }),
    ],
    feeds: { mine: feed("mine", 0) },
  });
  await expect.element(view.getByText("My films")).toBeVisible();
  await expect.element(view.getByText("More")).toBeVisible();
});

it("passes over a child that no plugin draws, and names its type", async () => {
  const warned = vi.spyOn(riverLogger, "warning");
  const { focusedEntry, move } = await openScreen({
    components: [
      group("films", [
        rail("row", 2),
        component("unknown", { rules: { item_limit: 0 } }),
        rail("end", 2),
      ]),
    ],
    feeds: { films: feed("films", 4) },
  });
  await expect.poll(focusedEntry).toBe("films0");
  // The first rail takes films0 and films1. The unknown child has a limit of 0, which moves
  // nothing forward, so the last rail starts at films2.
  expect(await move("down")).toBe("films2");
  expect(await move("up")).toBe("films0");
  // The warning must come exactly once, however often the child is rendered.
  expect(warned).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ data: { componentType: "unknown" } }),
  );
  warned.mockRestore();
});

it("repeats its rails until the entries are used up, and the focus reaches each of them", async () => {
  const rules = { repeat_pattern_type: "all" };
  // A limit of 3 leaves 5 of the 8 entries, and ceil(5 / 3) = 2 copies are added. The rows hold
  // films0 to films2, films3 to films5, and films6 with films7.
  const { focusedEntry, move } = await openScreen({
    components: [group("films", [header("title"), rail("row", 3)], rules)],
    feeds: { films: feed("films", 8) },
  });
  await expect.poll(focusedEntry).toBe("films0");
  // Only the cell that loses the focus and the one that gets it may be drawn again.
  expect(await redrawnDuring(() => move("down"))).toEqual(["films0", "films3"]);
  expect(await move("right", "down")).toBe("films6");
  // Going back up returns to the entry that was last focused in that row, films4, and not to the
  // row's first one.
  expect(await move("up")).toBe("films4");
  expect(await move("up")).toBe("films0");
});

it("scrolls so that the header stays above the first row, and each later row takes that place", async () => {
  const grid = component("grid-kf", {
    id: "grid",
    rules: { item_limit: 6 },
    styles: { component_columns: 2 },
  });
  // The rail takes films0 and films1, the grid films2 to films7 in rows of two, and the last rail
  // films8 to films11.
  const { focusedEntry, move, cellOf, view } = await openScreen({
    components: [group("films", [rail("row", 2), header("title"), grid, rail("end")])],
    feeds: { films: feed("films", 12) },
  });
  await expect.poll(focusedEntry).toBe("films0");
  // The height of the first focused row is the line at which later rows, or the header above them,
  // have to stop.
  const line = cellOf("films0")?.top;
  // The test id is made of the group's id, the child's id and its position; the header is the
  // second child, hence 1.
  const title = () => view.getByTestId("films-title-1").element().getBoundingClientRect().top;
  await move("down");
  // The focus is in the grid's first row, yet the header above that row is what stands at the
  // line. From the second row on, the row itself does.
  await expect.poll(title).toBe(line);
  await move("down");
  await expect.poll(() => cellOf("films4")?.top).toBe(line);
  expect(await move("down", "down")).toBe("films8");
  expect(await move("up")).toBe("films6");
  await expect.poll(() => cellOf("films6")?.top).toBe(line);
  await move("up", "up");
  await expect.poll(title).toBe(line);
});

it("shows a child again at the height where the viewer left it", async () => {
  // The anchor of 100 makes this rail come to rest 100 below the place where the first row stood.
  const lower = {
    ...rail("lower"),
    styles: { ...rail("lower").styles, component_anchor_point_y: 100 },
  };
  const { focusedEntry, move, cellOf } = await openScreen({
    components: [group("films", [rail("upper", 2), lower]), group("more", [rail("row")])],
    feeds: { films: feed("films", 4), more: feed("more", 2) },
  });
  await expect.poll(focusedEntry).toBe("films0");
  const start = cellOf("films0")?.top ?? 0;
  await move("down");
  await expect.poll(() => cellOf("films2")?.top).toBe(start + 100);
  await move("down");
  await expect.poll(() => cellOf("more0")?.top).toBe(start);
  // The focus comes back from the next group, and the rail must return to its own anchor, not to
  // the line of the group below.
  await move("up");
  await expect.poll(() => cellOf("films2")?.top).toBe(start + 100);
});

it.each([
  { keys: 1, expected: "group6-0" },
  { keys: 3, expected: "group4-0" },
])(
  "leads to the groups above as soon as the viewer is back, by $keys keys",
  async ({ keys, expected }) => {
    const names = Array.from({ length: 9 }, (_, index) => `group${index}-`);
    const { focusedEntry, move, reopen, view, cellOf } = await openScreen({
      components: names.map((name) => group(name, [header("title"), rail("row")])),
      feeds: Object.fromEntries(names.map((name) => [name, feed(name, 3)])),
    });
    await expect.poll(focusedEntry).toBe("group0-0");
    const line = cellOf("group0-0")?.top;
    // Nine names without the first two give seven keys down, which ends in group7.
    await move(...names.slice(2).map(() => "down" as const));
    expect(focusedEntry()).toBe("group7-0");

    // The trail is kept from the current focus, so this has to happen before rerender(null) takes
    // the screen away.
    focusTrails.keep(focusManager.focused);
    await view.rerender(null);
    reopen();
    // Polling every millisecond lets the keys below follow as soon as the focus is back, before
    // the groups above have had much time to settle.
    await expect.poll(focusedEntry, { interval: 1 }).toBe("group7-0");
    focusTrails.end();
    // flushSync renders the result of each key before the next is pressed, without waiting for any
    // scrolling in between.
    for (let key = 0; key < keys; key++) flushSync(() => pressAtOnce("up"));
    await expect.poll(focusedEntry).toBe(expected);
    await expect.poll(() => cellOf(expected)?.top).toBe(line);
  },
);

it("has the focus where it was when the viewer comes back while the group above still loads", async () => {
  const names = ["first", "above", "mine", "last"];
  const { focusedEntry, move, reopen, unload, serve, view, cellOf } = await openScreen({
    components: names.map((name) => group(name, [header("title"), rail("row")])),
    feeds: Object.fromEntries(names.map((name) => [name, feed(name, 3)])),
  });
  // Registered before the first expectation, so the shared trail is ended even if the test fails
  // halfway.
  onTestFinished(focusTrails.end);
  await expect.poll(focusedEntry).toBe("first0");
  const line = cellOf("first0")?.top;
  expect(await move("down", "down")).toBe("mine0");
  await expect.poll(() => cellOf("mine0")?.top).toBe(line);

  focusTrails.keep(focusManager.focused);
  await view.rerender(null);
  // Removes the loaded feed, so that the reopened screen has to wait for the group directly above
  // the focused one.
  unload("above");
  await reopen();
  await expect.poll(focusedEntry).toBe("mine0");
  // Checked without polling: the row must already stand at the line when the focus returns.
  expect(cellOf("mine0")?.top).toBe(line);
  serve("above", feed("above", 3));
  await expect.element(view.getByText("above0")).toBeInTheDocument();
  // The group above has now grown to its full height, and the focused row must not be pushed down
  // by it.
  await expect.poll(() => cellOf("mine0")?.top).toBe(line);
});

it("tells a child from outside its own id, and the height above it that takes no focus", async () => {
  const offsets: Record<string, unknown[]> = {};
  const module = ({ component: { id }, groupElementInnerOffset }: UIComponentProps) => {
    const ownId = String(extractId(id));
    // Adds one value per render, so the lists compared at the end also tell how often each child
    // was drawn.
    offsets[ownId] = [...(offsets[ownId] ?? []), groupElementInnerOffset];
    return <View style={{ height: 100 }} />;
  };
  const note = { id: "a-note", component_type: "own", disableFocus: true };
  // The ids contain hyphens like the composite ids do, which shows that extractId gives back the
  // whole id and not just a piece of it.
  const ui_components = [note, component("own", { id: "a-row" }), component("own", { id: "b" })];
  const { Stage } = createStage({
    plugins: [{ name: "own", identifier: "own", type: "ui_component", module }],
  });
  const data = { url: "films", loading: false, data: feed("films", 3) };
  const own = component("group-kf", { id: "a-group", ui_components });
  await render(<Group component={own} componentIndex={0} orvoPipesData={data} />, {
    wrapper: Stage,
  });
  // The note is 100 high and takes no focus, so the row below it gets 0 before measuring and 100
  // after. The row itself can be focused, so "b" keeps 0 and is not drawn again.
  await expect.poll(() => offsets).toEqual({ "a-note": [0], "a-row": [0, 100], b: [0] });
});
