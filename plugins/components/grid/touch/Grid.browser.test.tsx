/*
 * Runs the grid, and in places the list and the hero, on a phone-sized screen in a real browser,
 * with scrolling and taps instead of keys. Most tests go through openFilms, which opens the
 * screen, waits for the first film and adds helpers to scroll and to measure. Together they cover
 * how the columns share the width, how pages and rows are added while the viewer scrolls or rests,
 * and whether the place is kept when the screen is reopened, the feed shrinks or the phone is
 * turned.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import type { Feed } from "@sunvale/foundation/pipes/model";
import { expect, it } from "vitest";
import {
  component,
  entriesOf,
  FEED,
  fedBy,
  openScreen,
  redrawnDuring,
} from "../../testing/openScreen";

const SPACE = {
  component_padding_left: 16,
  component_padding_right: 16,
  component_gutter_horizontal: 8,
  component_gutter_vertical: 10,
};
/**
 * The height of a row with the gutter of 10 below it. The last row has no gutter, so n rows are n
 * * 210 - 10 high.
 */
const ROW = 210;

/** Pages of twenty films, each with the address of the next one. */
const pagesOf = (count: number): Record<string, Feed> =>
  Object.fromEntries(
    Array.from({ length: count }, (_, page) => [
      `films${page || ""}`,
      {
        id: "films",
        entry: entriesOf("film", 20, page * 20),
        next: page + 1 < count ? `${FEED}films${page + 1}` : undefined,
      },
    ]),
  );

/**
 * Gives pending work time to happen. Polling ends at the first match and so cannot show that a
 * value stays as it is.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 300));

/**
 * The fields in more are spread last, so they replace the feed, id or styles set here.
 */
async function openFilms(
  type: string,
  feeds: Record<string, Feed>,
  more = {},
  { language, below = [] }: { language?: "he"; below?: UIComponentRecord[] } = {},
) {
  const films = component(type, { ...fedBy("films"), styles: SPACE, ...more });
  const components = [films, ...below];
  const screen = await openScreen({ components, feeds, language, device: "phone" });
  const { container } = screen.view;
  await expect.poll(() => screen.cellOf("film0")).toBeDefined();
  // Looked up at each call, so that no element is held on to while the screen is reopened.
  const scroller = () =>
    [...container.querySelectorAll("div")].find(
      (each) => getComputedStyle(each).overflowY === "auto",
    );
  const top = container.getBoundingClientRect().top;
  return {
    ...screen,
    scrollTo(offset: number) {
      const element = scroller();
      if (element) element.scrollTop = offset;
    },
    // Without a scroller the length is 0, and a film that is not drawn has NaN as its place.
    // Neither passes the checks by accident, so polls wait on.
    length: () => scroller()?.scrollHeight ?? 0,
    /** A cell's distance from the top of the screen. */
    placeOf: (id: string) => (screen.cellOf(id)?.top ?? Number.NaN) - top,
    drawnFilms: () => container.querySelectorAll("[data-testid^='cell film']").length,
  };
}

it.each([
  { language: undefined, side: "left", sign: 1 },
  { language: "he", side: "right", sign: -1 },
] as const)(
  "a grid shares the width among its columns, from the $side",
  async ({ language, side, sign }) => {
    const feeds = { films: { id: "films", entry: entriesOf("film", 5) } };
    const { cellOf, view } = await openFilms("grid-kf", feeds, {}, { language });
    const edge = view.container.firstElementChild?.getBoundingClientRect()[side] ?? 0;
    // The sign makes distances from the right edge positive too. The second column starts at 16 +
    // 175 + 8 = 199, and film4 begins the third row under film0.
    const places = ["film0", "film1", "film4"].map((id) => {
      const cell = cellOf(id);
      return [sign * ((cell?.[side] ?? 0) - edge), cell?.width];
    });
    expect(places).toEqual([
      [16, 175],
      [199, 175],
      [16, 175],
    ]);
  },
);

it("a long grid comes page by page as the viewer scrolls, and draws no film twice", async () => {
  // Twenty-five pages of twenty are 500 films, or 250 rows of two.
  const { scrollTo, length, placeOf, drawnFilms, reopen } = await openFilms("grid-kf", pagesOf(25));
  // Only two screens of rows are drawn ahead until the viewer scrolls.
  await expect.poll(length).toBeGreaterThan(3 * 844);
  await settle();
  expect(length()).toBeLessThan(5 * 844);

  // Each poll scrolls again, because the end moves down whenever a page has been added.
  const scrollToEnd = () => {
    scrollTo(length());
    return drawnFilms();
  };
  const redrawn = await redrawnDuring(async () => {
    for (const count of [100, 200, 300, 400, 500])
      await expect.poll(scrollToEnd).toBeGreaterThanOrEqual(count);
  });
  expect(drawnFilms()).toBe(500);
  // Pages that arrive later must leave the films already on the screen alone.
  expect(redrawn).toEqual([]);
  // Two hundred rows of two films lie above this offset, so film400 comes to the top.
  scrollTo(200 * ROW);
  await expect.poll(() => placeOf("film400")).toBe(0);

  await settle();
  // After reopening, the full length has to be there again while fewer than 100 films are drawn,
  // or the old offset could not be reached.
  const whole = length();
  await reopen();
  await expect.poll(() => placeOf("film400")).toBe(0);
  expect(length()).toBe(whole);
  expect(drawnFilms()).toBeLessThan(100);
  scrollTo(0);
  await expect.poll(() => placeOf("film0")).toBe(0);
});

it("while the viewer rests, a long grid is drawn to its end", async () => {
  const feeds = { films: { id: "films", entry: entriesOf("film", 200) } };
  const { drawnFilms } = await openFilms("grid-kf", feeds);
  // Nothing scrolls here, so the rows beyond the first ones are added without the viewer's doing.
  await expect.poll(drawnFilms).toBe(200);
});

it("a grid that got shorter while the viewer was away shows what is left of it", async () => {
  const feeds = { films: { id: "films", entry: entriesOf("film", 200) } };
  const { scrollTo, length, placeOf, drawnFilms, reopen, serve } = await openFilms(
    "grid-kf",
    feeds,
  );
  await expect.poll(drawnFilms).toBe(200);
  scrollTo(80 * ROW);
  await expect.poll(() => placeOf("film160")).toBe(0);
  await settle();
  await reopen();
  await expect.poll(() => placeOf("film160")).toBe(0);
  serve("films", { id: "films", entry: entriesOf("film", 21) });
  // Twenty-one films need 11 rows, which is 2300 high. A greater length would mean that space is
  // still kept for the hundred rows there were before.
  await expect.poll(length).toBe(11 * ROW - 10);
  expect(placeOf("film20")).toBeLessThan(844);
});

it("a phone that is turned below a long grid still shows what it showed", async () => {
  const rails = Array.from({ length: 6 }, (_, index) => `rail${index}`);
  const feeds = {
    films: { id: "films", entry: entriesOf("film", 60) },
    ...Object.fromEntries(rails.map((id) => [id, { id, entry: entriesOf(id, 60) }])),
  };
  const below = rails.map((id) => component("horizontal_list_kf", { id, ...fedBy(id) }));
  const { view, scrollTo, placeOf, drawnFilms } = await openFilms("grid-kf", feeds, {}, { below });
  await expect.poll(drawnFilms).toBe(60);
  // Sixty films are 30 rows, so this offset lies just past the grid and the rails fill the screen.
  scrollTo(30 * ROW + 100);
  await settle();
  // The id is made of rail1 and its entry 0, so this is the first cell of the second rail.
  const before = placeOf("rail10");
  expect(before).toBeLessThan(844);

  // Browsers adjust the scroll position when the content above changes; devices do not, so it is off here.
  const turned = document.createElement("style");
  turned.textContent = `* { overflow-anchor: none }
    div[data-testid^="cell film"] { height: 300px !important }`;
  view.container.append(turned);
  // Higher films and a wider screen change the height of the grid above, so the scroll offset has
  // to change with it for the rail to stay in place.
  view.container.querySelector("div")?.style.setProperty("width", "600px");
  await expect.poll(() => placeOf("rail10")).toBe(before);
});

it("a long grid below one that still loads draws no more than a screen opens with", async () => {
  // Its feed is a promise that never settles, so this list keeps loading above the grid throughout
  // the test.
  const coming = component("list-kf", fedBy("coming"));
  const films = component("grid-kf", fedBy("films"));
  const { view, cellOf } = await openScreen({
    components: [coming, films],
    feeds: {
      coming: new Promise(() => {}),
      films: { id: "films", entry: entriesOf("film", 500) },
    },
    device: "phone",
  });
  await expect.poll(() => cellOf("film0")).toBeDefined();
  // Twelve rows of the default two columns, out of 500 films.
  expect(view.container.querySelectorAll("[data-testid^='cell film']")).toHaveLength(24);
});

it.each(["grid-kf", "list-kf", "hero-kf"])("a tap on a %s opens what it shows", async (type) => {
  const feeds = { films: { id: "films", entry: entriesOf("film", 3) } };
  const { view, navigator, drawnFilms } = await openFilms(type, feeds);
  expect(drawnFilms()).toBe(type === "hero-kf" ? 1 : 3);
  await view.getByText("film0").click();
  expect(navigator.push).toHaveBeenCalledWith(expect.objectContaining({ id: "film0" }));
});

// The boolean false switches taps off, while the string "false" leaves them on.
it.each([
  [false, 0],
  ["false", 1],
])("with cells selectable %j a tap opens %i screens", async (component_cells_selectable, count) => {
  const feeds = { films: { id: "films", entry: entriesOf("film", 3) } };
  const rules = { component_cells_selectable };
  const { view, navigator } = await openFilms("list-kf", feeds, { rules });
  await view.getByText("film0").click();
  expect(navigator.push).toHaveBeenCalledTimes(count);
});
