/*
 * Walks the grid, and the list and hero next to it, with the keys of a remote in a real browser
 * layout. The tests open a screen on in-memory feeds, press keys through move, and compare the
 * focused entry and the position of its cell. Positions are polled, because scrolling may settle
 * after the focus has moved. Tests that leave and come back first store the focus with
 * focusTrails.keep and then call reopen; the trail is shared state, so they end it when the test
 * finishes.
 */
import { removeFromFavorites, setAllFavorites } from "@sunvale/foundation/storage/favorites";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { focusTrails } from "@sunvale/rendering/focus/focusTrails";
import { focusedId, press } from "@sunvale/rendering/screens/testing/stage";
import { expect, it, onTestFinished, vi } from "vitest";
import { component, entriesOf, FEED, fedBy, openScreen } from "../testing/openScreen";

const SPACE = {
  component_padding_left: 124,
  component_padding_right: 124,
  component_gutter_horizontal: 25,
  component_gutter_vertical: 40,
};

/** Its id contains that of a grid. */
const below = component("horizontal_list_kf", { ...fedBy("more"), id: "grid-kf-2" });
/**
 * Two entries below the grid are enough to see the focus leave it and return.
 */
const more = { id: "more", entry: entriesOf("more", 2) };

/**
 * The numbering starts at first, so pages can continue each other: films(12, 8) holds film8 to
 * film19. A next address makes the feed ask for a further page.
 */
const films = (count: number, first = 0, next?: string) => ({
  id: "films",
  entry: entriesOf("film", count, first),
  next,
});

it.each([
  { language: "en", next: "right" },
  { language: "he", next: "left" },
] as const)(
  "a grid is walked in $language, also past its short last row",
  async ({ language, next }) => {
    const grid = component("grid-kf", { ...fedBy("films"), styles: SPACE });
    const { focusedEntry, move, cellOf } = await openScreen({
      components: [grid, below],
      feeds: { films: films(10), more },
      language,
    });
    await expect.poll(focusedEntry).toBe("film0");
    // Of the 1672 between the paddings, three gutters of 25 leave 1597 for four columns, which is
    // 399.25 each.
    await expect.poll(() => cellOf("film9")?.width).toBeCloseTo(399.25);
    // Ten films in four columns leave film8 and film9 in the last row, so film9 has to stand under
    // film1 and not be centred or stretched.
    expect(cellOf("film9")?.left).toBeCloseTo(cellOf("film1")?.left ?? 0);
    const line = cellOf("film0")?.top;
    // The way is film1, film5, film9, and from this short row on to the component below.
    expect(await move(next, "down", "down")).toBe("film9");
    expect(await move("down")).toBe("more0");
    await expect.poll(() => cellOf("more0")?.top).toBe(line);
    expect(await move("up")).toBe("film9");
    // Up leads to film5, and two steps sideways to film7, the end of that row.
    expect(await move("up", next, next)).toBe("film7");
  },
);

// Down moves by four entries in the grid and by one in the list. The first page has eight films,
// so the grid reaches film8 only if the second page has arrived by then.
it.each([
  { type: "grid-kf", visited: ["film4", "film8", "film12", "film16"] },
  { type: "list-kf", visited: ["film1", "film2", "film3", "film4"] },
])(
  "a $type brings each row to the same line, and asks for the next page in time",
  async ({ type, visited }) => {
    const rows = component(type, { ...fedBy("films"), styles: SPACE });
    const { focusedEntry, move, cellOf } = await openScreen({
      components: [rows, below],
      feeds: { films: films(8, 0, `${FEED}second`), second: films(12, 8), more },
    });
    await expect.poll(focusedEntry).toBe("film0");
    const line = cellOf("film0")?.top;
    for (const id of visited) {
      expect(await move("down")).toBe(id);
      await expect.poll(() => cellOf(id)?.top).toBe(line);
    }
  },
);

it.each([
  { type: "grid-kf", width: 399.25 },
  { type: "list-kf", width: 1672 },
  { type: "hero-kf", width: 1672 },
])("a $type that was a rail before has cells of its own width", async ({ type, width }) => {
  // A width left over from a rail must not reach these cells: 200 would show at once against the
  // expected widths.
  const styles = { horizontal_list_cell_width: "200", ...SPACE };
  const { cellOf } = await openScreen({
    components: [component(type, { ...fedBy("films"), styles })],
    feeds: { films: films(4) },
  });
  await expect.poll(() => cellOf("film0")?.width).toBeCloseTo(width);
});

it("a grid whose first page is a single row goes on once the viewer moves in it", async () => {
  // Four films fill just one row of the default four columns, so there is no row below to move to
  // until the second page is there. The step to the right is what has to bring it.
  const { focusedEntry, move, view } = await openScreen({
    components: [component("grid-kf", fedBy("films"))],
    feeds: { films: films(4, 0, `${FEED}second`), second: films(4, 4) },
  });
  await expect.poll(focusedEntry).toBe("film0");
  expect(await move("right")).toBe("film1");
  await expect.element(view.getByText("film5")).toBeInTheDocument();
  expect(await move("down")).toBe("film5");
});

it("a hero shows the first entry alone, whatever its limit, and needs no next page after Back", async () => {
  const hero = component("hero-kf", { ...fedBy("films"), rules: { item_limit: 3 } });
  // The getter below turns a lookup of the second feed into a call of this mock, so the last check
  // can tell whether the page was ever asked for.
  const nextPage = vi.fn(() => films(3, 3));
  const { focusedEntry, move, view, reopen } = await openScreen({
    components: [hero, component("list-kf", fedBy("more"))],
    feeds: {
      films: films(3, 0, `${FEED}second`),
      more,
      get second() {
        return nextPage();
      },
    },
  });
  await expect.poll(focusedEntry).toBe("film0");
  // Registered before the trail is kept, so the trail also ends when a later check fails.
  onTestFinished(focusTrails.end);
  focusTrails.keep(focusManager.focused);
  await reopen();
  await expect.poll(focusedEntry).toBe("film0");
  expect(await move("down")).toBe("more0");
  // The whole text of the screen shows that film1 and film2 are not drawn anywhere, even out of
  // sight.
  expect(view.container.textContent).toBe("film0more0more1");
  expect(nextPage).not.toHaveBeenCalled();
});

it("a screen opens on the first of its components that has entries", async () => {
  // The hero comes first but its feed has no entries, so the focus has to start in the list.
  const { focusedEntry } = await openScreen({
    components: [component("hero-kf", fedBy("films")), component("list-kf", fedBy("more"))],
    feeds: { films: films(0), more },
  });
  await expect.poll(focusedEntry).toBe("more0");
});

it("favourites that are removed do not move the focus, on the open screen or behind another one", async () => {
  const { view, reopen, focusedEntry, move, cellOf } = await openScreen({
    type: "favorites",
    components: [component("grid-kf", { styles: SPACE })],
    feeds: {},
  });
  onTestFinished(focusTrails.end);
  await setAllFavorites(entriesOf("film", 26));
  await expect.poll(focusedEntry).toBe("film0");
  // This is the last column on the focus line. When film0 goes, film12 moves from index 12 to 11,
  // which is the last column, so from then on the focused cell belongs at film3's first place.
  const place = cellOf("film3")?.toJSON();
  // Both values are read in one poll, so the right entry at the wrong place does not pass.
  const focused = () => ({ id: focusedEntry(), place: cellOf(focusedEntry() ?? "")?.toJSON() });

  expect(await move("down", "down", "down")).toBe("film12");
  await removeFromFavorites({ id: "film0" });
  await expect.poll(focused).toEqual({ id: "film12", place });
  // Removing the focused film itself gives the focus to its successor, film13, which takes over
  // index 11.
  await removeFromFavorites({ id: "film12" });
  await expect.poll(focused).toEqual({ id: "film13", place });

  focusTrails.keep(focusManager.focused);
  // With nothing rendered, the next removal happens while no grid is there to follow it; reopen
  // then has to find film14 at the same index.
  await view.rerender(null);
  await removeFromFavorites({ id: "film13" });
  await reopen();
  await expect.poll(focused).toEqual({ id: "film14", place });
});

it("a grid that has lost its later pages meanwhile shows the viewer who comes back its last row", async () => {
  const grid = component("grid-kf", { ...fedBy("films"), styles: SPACE });
  const { serve, reopen, view, focusedEntry, move, cellOf } = await openScreen({
    components: [grid],
    feeds: { films: films(40) },
  });
  onTestFinished(focusTrails.end);
  await expect.poll(focusedEntry).toBe("film0");
  const line = cellOf("film0")?.top;
  // Eight rows down is film32, an index that the eight films served next no longer have. The focus
  // falls back to the last one, film7.
  await move(...Array.from({ length: 8 }, () => "down" as const));

  focusTrails.keep(focusManager.focused);
  await view.rerender(null);
  serve("films", films(8, 0, `${FEED}second`));
  await reopen();
  await expect.poll(focusedEntry).toBe("film7");
  await expect.poll(() => cellOf("film7")?.top).toBe(line);
});

it.each([
  { type: "grid-kf", next: "right" },
  { type: "list-kf", next: "down" },
] as const)("a repeated entry of a $type has a focus of its own", async ({ type, next }) => {
  // Both entries have the same id, so focusedEntry would read film0 for either cell; only the
  // focus ids can tell them apart.
  const { focusedEntry } = await openScreen({
    components: [component(type, fedBy("films"))],
    feeds: { films: { id: "films", entry: [...entriesOf("film", 1), ...entriesOf("film", 1)] } },
  });
  await expect.poll(focusedEntry).toBe("film0");
  // Apple TV's system knows cells only by these ids.
  const first = focusedId();
  expect(await press(next)).not.toBe(first);
});
