/*
 * Runs whole television screens in a browser to check where focus and scroll position end up when
 * rows of cells are left, emptied or refilled. Each test runs once per layout in a shared table,
 * because the focus has to behave alike in all of them. Focus and positions settle over several
 * frames, so most expectations poll.
 */
import { expect, it } from "vitest";
import { component, entriesOf, fedBy, openScreen } from "../testing/openScreen";

const films = (count: number) => ({ id: "films", entry: entriesOf("film", count) });

const group = (...ui_components: ReturnType<typeof component>[]) =>
  component("group-kf", {
    ...fedBy("films"),
    ui_components,
    rules: { repeat_pattern_type: "all" },
  });

const ROWS = [
  { name: "grid", rows: component("grid-kf", fedBy("films")) },
  { name: "grid below a header", rows: group(component("group-info-kf"), component("grid-kf")) },
  {
    name: "group of rails",
    rows: group(component("horizontal_list_kf", { rules: { item_limit: 2 } })),
  },
];

/** Records the focused cell of each frame that shows cells. */
function watchFrames({ focusedEntry, view }: Awaited<ReturnType<typeof openScreen>>) {
  // A set keeps each distinct value once, so a single frame with cells but no focused one leaves a
  // null that fails the comparison.
  const seen = new Set<string | null>();
  let frame = 0;
  const look = () => {
    // Frames without cells are skipped, since reopening first renders nothing at all.
    if (view.container.querySelector("[data-state]")) seen.add(focusedEntry());
    frame = requestAnimationFrame(look);
  };
  look();
  return () => {
    cancelAnimationFrame(frame);
    return [...seen];
  };
}

it.each(ROWS)("a $name shows the focus in the first frame after coming back", async ({ rows }) => {
  const screen = await openScreen({ components: [rows], feeds: { films: films(8) } });
  await expect.poll(screen.focusedEntry).toBe("film0");
  const getSeen = watchFrames(screen);
  await screen.reopen();
  await expect.poll(screen.focusedEntry).toBe("film0");
  expect(getSeen()).toEqual(["film0"]);
});

it.each(ROWS)("a $name that became empty shows the entries that arrive later", async ({ rows }) => {
  const { focusedEntry, move, serve, unload, cellOf, view } = await openScreen({
    components: [rows, component("hero-kf", fedBy("more"))],
    feeds: { films: films(8), more: { id: "more", entry: entriesOf("more", 1) } },
  });
  const focusedTop = () => cellOf(focusedEntry() ?? "")?.top;
  await expect.poll(focusedEntry).toBe("film0");
  const start = focusedTop();
  await expect.element(view.getByText("more0")).toBeInTheDocument();

  await move("down");
  // Proves that the screen has really scrolled; otherwise the later return to the start would show
  // nothing.
  await expect.poll(() => cellOf("film0")?.top).toBeLessThan(0);
  serve("films", films(1));
  await expect.poll(focusedEntry).toBe("film0");
  await expect.poll(focusedTop).toBe(start);

  // The focus moves to the hero first, so the rows lose their entries while it is elsewhere.
  expect(await move("down")).toBe("more0");
  unload("films");
  serve("films", films(8));
  await expect.element(view.getByText("film0")).toBeInTheDocument();
  expect(await move("up")).toBe("film0");
  await expect.poll(focusedTop).toBe(start);
});
