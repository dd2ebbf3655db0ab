import type { Feed } from "@sunvale/foundation/pipes/model";
import { press, pressAtOnce } from "@sunvale/rendering/screens/testing/stage";
import { flushSync } from "react-dom";
import { describe, expect, it } from "vitest";
import {
  component,
  entriesOf,
  FEED,
  fedBy,
  openScreen,
  redrawnDuring,
} from "../testing/openScreen";

const GUTTER = 20;

const rail = (more: Parameters<typeof component>[1] = {}) =>
  component("horizontal_list_kf", {
    ...fedBy("films"),
    ...more,
    styles: { component_gutter_horizontal: GUTTER, component_padding_left: 100, ...more.styles },
  });

describe.each([
  { language: "en", next: "right", previous: "left" },
  { language: "he", next: "left", previous: "right" },
] as const)("a rail in $language", ({ language, next, previous }) => {
  const open = async (more?: Parameters<typeof rail>[0]) => {
    const feeds = { films: { id: "films", entry: entriesOf("film", 30) } };
    const screen = await openScreen({ components: [rail(more)], feeds, language });
    await expect.poll(screen.focusedEntry).toBe("film0");
    return screen;
  };

  it("scrolls so that the focused cell is the first one, until the row ends", async () => {
    const { cellOf, focusedEntry, move } = await open();
    const start = cellOf("film0")?.left;
    expect(await move(next, next, next)).toBe("film3");
    await expect.poll(() => cellOf("film3")?.left).toBe(start);
    await press(previous);
    await expect.poll(() => cellOf("film2")?.left).toBe(start);
    await press(...Array.from({ length: 40 }, () => next));
    await expect.poll(focusedEntry).toBe("film29");
    await expect.poll(() => cellOf("film29")?.right).toBeLessThanOrEqual(1920);
  });

  it("keeps the focus in sight while the arrow back is held", async () => {
    const { cellOf, move } = await open();
    const start = cellOf("film0")?.left;
    expect(await move(next, next, next, next)).toBe("film4");
    await expect.poll(() => cellOf("film4")?.left).toBe(start);
    for (let key = 0; key < 3; key++) flushSync(() => pressAtOnce(previous));
    const { left = 0, right = 0 } = cellOf("film1") ?? {};
    const middle = (left + right) / 2;
    expect(middle).toBeGreaterThan(0);
    expect(middle).toBeLessThan(1920);
  });

  it("redraws only the cell that loses the focus and the one that gets it", async () => {
    const { move } = await open();
    await move(next, next);
    expect(await redrawnDuring(() => move(next))).toEqual(["film2", "film3"]);
  });

  it("shows the place of the focus among the dots", async () => {
    const styles = {
      tv_horizontal_indicator_toggle: true,
      tv_horizontal_indicator_alignment: "right",
      tv_horizontal_indicator_margin_right: 124,
    };
    const { view, move } = await open({ styles });
    await move(next, next);
    const dots = [...view.container.querySelectorAll("div")]
      .filter((each) => each.offsetWidth === 16 && each.offsetHeight === 16)
      .sort((one, other) => one.getBoundingClientRect().left - other.getBoundingClientRect().left);
    if (language === "he") dots.reverse();
    const colours = dots.map((dot) => getComputedStyle(dot).backgroundColor);
    expect(dots).toHaveLength(30);
    expect(colours.indexOf("rgb(239, 239, 239)")).toBe(2);
    const last = dots.at(-1)?.getBoundingClientRect();
    expect(language === "he" ? last?.left : 1920 - (last?.right ?? 0)).toBe(124);
  });
});

it.each([
  { configured: undefined, width: 400 },
  { configured: "1300", width: 1300 },
  // One page hardly fills the screen.
  { configured: 250, width: 250 },
])(
  "a rail of cells $width wide loads page after page, up to its end",
  async ({ configured, width }) => {
    const page = (first: number, next?: string): Feed => ({
      id: "films",
      entry: entriesOf("film", 10, first),
      next,
    });
    const feeds = {
      films: page(0, `${FEED}second`),
      second: page(10, `${FEED}third`),
      third: page(20),
    };
    const wide = rail({ styles: { horizontal_list_cell_width: configured } });
    const { focusedEntry, cellOf } = await openScreen({ components: [wide], feeds });
    await expect.poll(focusedEntry).toBe("film0");
    expect(cellOf("film0")?.width).toBe(width);
    await expect
      .poll(async () => {
        await press("right");
        return focusedEntry();
      })
      .toBe("film29");
  },
);

it("asks again for a page that has failed, with the viewer's next key", async () => {
  const feeds: Record<string, Feed> = {
    films: { id: "films", entry: entriesOf("film", 10), next: `${FEED}second` },
  };
  const { focusedEntry, move } = await openScreen({ components: [rail()], feeds });
  await expect.poll(focusedEntry).toBe("film0");
  await press(...Array.from({ length: 9 }, () => "right" as const));
  await expect.poll(focusedEntry).toBe("film9");
  feeds.second = { id: "films", entry: entriesOf("film", 10, 10) };
  expect(await move("left", "right", "right")).toBe("film10");
});

it("is passed over when its cells refuse the focus, and opens nothing when they refuse a press", async () => {
  const feeds = {
    films: { id: "films", entry: entriesOf("film", 3) },
    more: { id: "more", entry: entriesOf("more", 3) },
  };
  const { focusedEntry, navigator } = await openScreen({
    feeds,
    components: [
      rail({ id: "open" }),
      rail({ id: "closed", rules: { component_cells_focusable: false } }),
      rail({ id: "idle", ...fedBy("more"), rules: { component_cells_selectable: "false" } }),
    ],
  });
  await expect.poll(focusedEntry).toBe("film0");
  await press("enter");
  expect(navigator.push).toHaveBeenCalledTimes(1);
  await expect
    .poll(async () => {
      await press("down");
      return focusedEntry();
    })
    .toBe("more0");
  await press("enter");
  expect(navigator.push).toHaveBeenCalledTimes(1);
});

it.each([
  {
    what: "a new first entry",
    entry: [...entriesOf("new", 1), ...entriesOf("film", 9)],
    focused: "film3",
  },
  {
    what: "the focused entry removed",
    entry: entriesOf("film", 9).toSpliced(3, 1),
    focused: "film4",
  },
])("a renewed rail with $what has the focus on $focused", async ({ entry, focused }) => {
  const feeds = { films: { id: "films", entry: entriesOf("film", 9) } };
  const { focusedEntry, move, serve, cellOf } = await openScreen({ components: [rail()], feeds });
  await expect.poll(focusedEntry).toBe("film0");
  const start = cellOf("film0")?.left;
  expect(await move("right", "right", "right")).toBe("film3");
  serve("films", { id: "films", entry });
  await expect.poll(() => cellOf("film2")?.left).not.toBe(undefined);
  await expect.poll(focusedEntry).toBe(focused);
  await expect.poll(() => cellOf(focused)?.left).toBe(start);
});
