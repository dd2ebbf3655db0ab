/*
 * Walks the focus through rows, columns and grids in a browser and checks which item has it, where
 * that item lies on the page and how many cells are drawn. A test calls show, which draws Screen,
 * a list between two other elements, and then sends keys or changes the props. Sliding takes time,
 * so positions are often polled rather than read once. The draw counts and the language are module
 * variables which show sets before it draws.
 */
import { ReadingFrom } from "@sunvale/host/browser/readingSides";
import { type ComponentProps, useLayoutEffect, useRef } from "react";
import { Text, View } from "react-native";
import { beforeEach, expect, test, vi } from "vitest";
import { render } from "vitest-browser-react";
import type { FocusElement } from "../model";
import { createStage, focusedId, press, pressAtOnce } from "../screens/testing/stage";
import { Focusable } from "./Focusable";
import { FocusableList, type FocusableListHandle } from "./FocusableList";
import { focusManager } from "./focusManager";
import { topMenuFocusManager, useTopMenuFocusSubscription } from "./topMenuFocus";
import { CUT_OFF } from "./track/cutOff";

interface Entry {
  id: string;
}

/**
 * Ids are positions written as text: entries(3) has "0", "1" and "2". A focus id such as list--7
 * therefore also tells the index in unchanged data.
 */
const entries = (count: number, from = 0): Entry[] =>
  Array.from({ length: count }, (_, index) => ({ id: String(from + index) }));

const CELL = 380;
const GAP = 20;

/** The number of times that each cell was drawn. */
const drawn = new Map<string, number>();
const drawnCells = () => document.querySelectorAll("[data-testid^=cell]").length;
const placeOf = (id: string) =>
  document.querySelector(`[data-testid="cell-${id}"]`)?.getBoundingClientRect();

/**
 * A cell that is not on the page gets NaN for both sides, and comparisons with NaN are false, so
 * it counts as out of sight. The bounds leave a pixel of slack around the 1920 of the screen.
 */
const isInSight = (id: string) => {
  const { left = Number.NaN, right = Number.NaN } = placeOf(id) ?? {};
  return left > -1 && right < 1921;
};

type ListProps = Partial<ComponentProps<typeof FocusableList<Entry>>>;

/** A list between two other elements, as the components of a screen are. */
function Screen({ height = 200, ...props }: ListProps & { height?: number }) {
  const above = useRef<FocusElement>(null);
  const place = useRef<FocusElement>(null);
  const below = useRef<FocusElement>(null);
  const list = useRef<FocusableListHandle>(null);
  useTopMenuFocusSubscription(list);
  // The focus starts on the element around the list, whose focused flag then makes the list take
  // it for an item. The empty dependency list matters: run on later draws, this would pull the
  // focus out of the items.
  useLayoutEffect(() => focusManager.setFocus(place), []);
  return (
    <div dir={language === "he" ? "rtl" : "ltr"} style={{ width: 1920 }}>
      <Focusable id="above" nextFocusDown={place} ref={above}>
        {() => null}
      </Focusable>
      <Focusable id="place" nextFocusDown={below} nextFocusUp={above} ref={place}>
        {(focused, parentFocus) => (
          <FocusableList
            {...parentFocus}
            focused={focused}
            id="list"
            onListElementFocus={(_element, { index }) => list.current?.scrollToIndex({ index })}
            ref={list}
            renderItem={({ item, index, focused: isFocused }) => {
              // Counted inside renderItem, so an item whose draw is skipped does not add to the
              // count.
              drawn.set(item.id, (drawn.get(item.id) ?? 0) + 1);
              return (
                <View
                  style={{ width: CELL, height, marginLeft: index > 0 ? props.gap : 0 }}
                  testID={`cell-${item.id}`}
                >
                  <Text>{isFocused ? "focused" : item.id}</Text>
                </View>
              );
            }}
            {...props}
          />
        )}
      </Focusable>
      <Focusable id="below" nextFocusUp={place} ref={below}>
        {() => null}
      </Focusable>
    </div>
  );
}

/**
 * The length and gap repeat what the cells really measure. Five cells take 5 * 380 + 4 * 20 = 1980
 * pixels, just enough to fill the width of 1920 at first.
 */
const RAIL = {
  horizontal: true,
  itemLength: CELL,
  gap: GAP,
  initialNumToRender: 5,
  windowSize: 2,
} as const;

let language: "en" | "he";

async function show(props: ListProps & { height?: number }, spoken: "en" | "he" = "en") {
  // Screen reads this variable while it draws, so it has to be set before render.
  language = spoken;
  drawn.clear();
  const { Stage } = createStage({ language });
  const draw = (all: ListProps & { height?: number }) => (
    <ReadingFrom direction={spoken === "he" ? "rtl" : "ltr"}>
      <Screen {...all} />
    </ReadingFrom>
  );
  const view = await render(draw(props), { wrapper: Stage });
  // Changes are laid over the first props, not over those of the previous change: a prop changed
  // once returns to its first value unless it is given again.
  const change = (changes: Partial<ListProps>) => view.rerender(draw({ ...props, ...changes }));
  return { change };
}

/**
 * Callbacks run before their frame is painted, so the second one is needed to know that a frame
 * has been painted in between.
 */
const nextFrame = () =>
  new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)));

const repeat = <Key,>(key: Key, times: number): Key[] => Array.from({ length: times }, () => key);

// The start is the left edge of a cell at the reading start: 0 in English, and 1920 - 380 = 1540
// in Hebrew, where the cell touches the right side.
test.each([
  { language: "en", onwards: "right", back: "left", start: 0 },
  { language: "he", onwards: "left", back: "right", start: 1920 - CELL },
] as const)(
  "a long rail is walked to its end with few cells on the page, in $language",
  async ({ language: spoken, onwards, back, start }) => {
    await show({ ...RAIL, data: entries(100) }, spoken);
    expect(focusedId()).toBe("list--0");
    for (let step = 1; step < 100; step += 1) {
      await press(onwards);
      await expect.poll(focusedId, { interval: 5 }).toBe(`list--${step}`);
      // The costlier checks run at steps 20, 40, 60 and 80 only.
      if (step % 20 > 0) continue;
      expect(drawnCells()).toBeLessThan(18);
      await expect.poll(() => isInSight(String(step))).toBe(true);
    }
    // Without loop, a key at the last item leaves the focus there. Fifty steps back from 99 then
    // give 49.
    expect(await press(onwards)).toBe("list--99");
    expect(await press(...repeat(back, 50))).toBe("list--49");
    await expect.poll(() => placeOf("49")?.left).toBeCloseTo(start);
    expect(await press("down", "up")).toBe("list--49");
  },
);

test("the ends of a long rail meet, though only one of them is on the page", async () => {
  await show({ ...RAIL, data: entries(100), loop: true });
  // The keys cross the seam both ways, from 0 to 99 and back, and go one step past it each time,
  // so the cells around the target must be there too.
  for (const [key, id] of [
    ["left", "99"],
    ["left", "98"],
    ["right", "99"],
    ["right", "0"],
    ["right", "1"],
  ] as const) {
    await press(key);
    await expect.poll(focusedId).toBe(`list--${id}`);
    await expect.poll(() => isInSight(id)).toBe(true);
    expect(drawnCells()).toBeLessThan(18);
  }
});

test("a focus move draws two cells again, whatever the length of the list", async () => {
  await show({ ...RAIL, data: entries(500) });
  await press(...repeat("right" as const, 3));
  // Cells that the rail still adds would blur the count, so it is cleared only after more than
  // eight are there. The filter below then leaves out any that join further on.
  await expect.poll(drawnCells).toBeGreaterThan(8);
  drawn.clear();
  await press("right");
  const again = [...drawn].filter(([id]) => Number(id) < 8);
  // Cell 3 loses the focus and cell 4 gains it, each with a single draw.
  expect(again).toEqual([
    ["3", 1],
    ["4", 1],
  ]);
});

test("a long grid is walked down and up again with few cells on the page", async () => {
  await show({ data: entries(122), numColumns: 4, initialNumToRender: 2, windowSize: 3 });
  await expect.poll(drawnCells).toBeGreaterThan(20);
  // Fifteen rows of four below item 1 is item 61, and fifteen more give 121, the second and last
  // item of the incomplete final row.
  expect(await press("right", ...repeat("down" as const, 15))).toBe("list--61");
  expect(drawnCells()).toBeLessThan(100);
  expect(await press(...repeat("down" as const, 15))).toBe("list--121");
  expect(await press("down")).toBe("below");
  expect(await press("up")).toBe("list--121");
  expect(await press(...repeat("up" as const, 30))).toBe("list--1");
  expect(await press("up")).toBe("above");
});

test("keys that come faster than a device draws all count", async () => {
  await show({ data: entries(122), numColumns: 4, initialNumToRender: 2, windowSize: 3 });
  // These presses are not awaited. Twenty rows down is item 80, one to the right is 81, and a row
  // up is 77; a single lost key would show in the result.
  for (const key of [...repeat("down" as const, 20), "right", "up"] as const) pressAtOnce(key);
  await expect.poll(focusedId).toBe("list--77");
});

test("a next page continues the row under the focus", async () => {
  const loadNextData = vi.fn();
  const { change } = await show({
    ...RAIL,
    data: entries(8),
    loadNextData,
    onEndReachedThreshold: 0.8,
  });
  // Eight cells take 8 * 380 + 7 * 20 = 3180 pixels, so about 1260 lie beyond the 1920 in view.
  // That is more than the 1000 under which the list asks for no further page.
  expect(loadNextData).toHaveBeenCalledTimes(1);
  expect(await press(...repeat("right" as const, 8))).toBe("list--7");
  expect(loadNextData).toHaveBeenCalledTimes(1);
  // The focused item 7 is gone from the shorter data, so the focus falls back to the last one
  // left, 5. From there two steps in the longer data reach 7.
  await change({ data: entries(6), loadNextData });
  expect(focusedId()).toBe("list--5");
  await change({ data: entries(12), loadNextData });
  expect(await press("right", "right")).toBe("list--7");
  expect(loadNextData, "the end came near on the way").toHaveBeenCalledTimes(2);
});

test("the focus survives what happens to the focused item", async () => {
  const { change } = await show({ data: entries(4), horizontal: true });
  await press("right");
  // The entry that moves into the place of the removed one inherits the focus.
  await change({ data: entries(4).filter(({ id }) => id !== "1") });
  expect(focusedId()).toBe("list--2");
  // New keys make React build the cells anew, while the focus ids, made from the entries' own ids,
  // stay the same. The text checked below shows that the new cell is also drawn as focused.
  await change({ data: entries(4), keyExtractor: ({ id }) => `another-${id}` });
  expect(focusedId()).toBe("list--2");
  await expect.poll(() => document.body.textContent).toContain("focused");
  // With no items left, the focus returns to the element around the list, and the item gets it
  // back once the data is there again.
  await change({ data: undefined });
  expect(focusedId()).toBe("place");
  await change({ data: entries(4) });
  expect(focusedId()).toBe("list--2");
});

test("a list scrolls back to its start when the menu gets the focus", async () => {
  await show({ horizontal: true, data: entries(30) });
  await press(...repeat("right" as const, 10));
  // The first cell must really have left the screen, or the last check would pass without any
  // scrolling.
  await expect.poll(() => isInSight("0")).toBe(false);
  topMenuFocusManager.postTopMenuReceivedFocus();
  await expect.poll(() => isInSight("0")).toBe(true);
});

test.each([
  { withStateMemory: true, expected: "list--4" },
  { withStateMemory: false, expected: "list--2" },
])("coming back finds $expected", async ({ withStateMemory, expected }) => {
  await show({ data: entries(5), horizontal: true, initialScrollIndex: 2, withStateMemory });
  expect(focusedId()).toBe("list--2");
  // Two steps from the start at 2 lead to 4. After leaving and returning, the memory finds 4
  // again; without it the list begins at its initial index.
  expect(await press("right", "right", "down", "up")).toBe(expected);
});

test.each([
  { when: "while the viewer rests", keys: [], focused: "6" },
  { when: "right after a key", keys: ["down"], focused: "7" },
] as const)("a row that loads $when does not push away the focused one below", async (row) => {
  const tall = { height: 400 };
  const props: ListProps = { data: entries(20), style: { height: 1000 } };
  // Reads isLate whenever a cell is drawn, so row 1 grows from 100 to 400 only at the first draw
  // after the flag is set.
  const late = ({ item }: { item: Entry }) => (
    <View style={item.id === "1" && isLate ? tall : { height: 100 }} testID={`cell-${item.id}`} />
  );
  let isLate = false;
  const { change } = await show({ ...props, renderItem: late });
  await press(...repeat("down" as const, 6));
  await expect.poll(() => placeOf("6")?.top).toBeCloseTo(placeOf("above")?.top ?? 0, 0);
  isLate = true;
  for (const key of row.keys) pressAtOnce(key);
  // The wrapper is a new function on purpose: items with equal data and the same renderItem are
  // not drawn again, and row 1 would keep its old height.
  await change({ renderItem: (item) => late(item) });
  expect(placeOf("1")?.height).toBe(400);
  await nextFrame();
  // Row 1 grew by 300 above the focused row, which must still lie at the top of the list.
  expect(placeOf(row.focused)?.top).toBeCloseTo(0, 0);
});

test("the focused row stays in its place when all rows above it become empty", async () => {
  const draw = (heightAbove: number) => (row: { item: Entry }) => (
    <View
      style={{ height: Number(row.item.id) < 6 ? heightAbove : 100 }}
      testID={`cell-${row.item.id}`}
    />
  );
  const props: ListProps = { data: entries(20), style: { height: 1000 } };
  const { change } = await show({ ...props, renderItem: draw(100) });
  await press(...repeat("down" as const, 6));
  await expect.poll(() => placeOf("6")?.top).toBeCloseTo(0, 0);
  // Six rows of 100 collapse, so the focused row's offset within the content drops from 600 to 0
  // while its place on the screen may not change.
  await change({ renderItem: draw(0) });
  await expect.poll(() => placeOf("6")?.top).toBeCloseTo(0, 0);
});

test("a focused row that loads late stays in its place, though the rows below it are in sight", async () => {
  const draw = (height: number) => (row: { item: Entry }) => (
    <View style={{ height: row.item.id === "6" ? height : 100 }} testID={`cell-${row.item.id}`} />
  );
  const props: ListProps = { data: entries(20), style: [{ height: 1000 }, CUT_OFF] };
  const { change } = await show({ ...props, renderItem: draw(0) });
  await press(...repeat("down" as const, 6));
  // Row 6 has no height yet, so row 7 shares its top edge.
  await expect.poll(() => placeOf("7")?.top).toBeCloseTo(0, 0);
  // The browser chooses what it would keep in sight when it paints.
  await nextFrame();
  await change({ renderItem: draw(300) });
  await nextFrame();
  // Had row 7 been held in place instead, the 300 new pixels would have pushed row 6 up to -300.
  expect(placeOf("6")?.top).toBeCloseTo(0, 0);
  expect(placeOf("7")?.top).toBeCloseTo(300, 0);
});

const wide: ListProps["renderItem"] = ({ item }) => (
  <View style={{ width: 10_000, height: 200 }} testID={`cell-${item.id}`} />
);

// In Hebrew content starts at the right, so more entries in the row, or wider cells in the column,
// extend it to the left.
test.each([
  { what: "a row", key: "left", props: RAIL, growth: { data: entries(30) } },
  {
    what: "a column",
    key: "down",
    props: { style: { height: 500 } },
    growth: { renderItem: wide },
  },
] as const)("$what that grows to the left while it slides gets where it should", async (list) => {
  const { change } = await show({ ...list.props, data: entries(10) }, "he");
  await press(list.key);
  // Waits just long enough for the slide to begin, so that the growth arrives in the middle of it.
  await nextFrame();
  await change(list.growth);
  await expect.poll(() => placeOf("1")).toMatchObject({ top: 0, right: 1920 });
});

// Vitest collects hooks before it runs the tests, so this one also applies to those above it.
beforeEach(() => drawn.clear());
