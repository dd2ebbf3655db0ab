/*
 * Runs the picker in a browser on a stage of plain screens and checks what the remote's keys do to
 * focus, choice and scrolling. openPicker creates one stage and returns functions that draw the
 * picker on it, so a test can unmount it, open it again or give it another list while the
 * navigator stays the same. The outcome is read from the focused element's id, which press
 * returns, and from the text and boxes that are drawn.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { loadOneAhead } from "@sunvale/foundation/plugins/onDemand";
import { Focusable } from "@sunvale/rendering/focus/Focusable";
import { focusManager } from "@sunvale/rendering/focus/focusManager";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import type { FocusElement, UIComponentProps } from "@sunvale/rendering/model";
import { createStage, FocusedContent, press } from "@sunvale/rendering/screens/testing/stage";
import { useLayoutEffect, useRef } from "react";
import { beforeAll, describe, expect, it } from "vitest";
import type { Locator } from "vitest/browser";
import { render } from "vitest-browser-react";
import { ScreenPicker } from "./ScreenPicker";

beforeAll(async () => {
  // The awaited call in the condition does the loading, and the loop ends at the first answer
  // other than "loaded".
  while ((await loadOneAhead()) === "loaded");
});

/** A screen with one button that shows the entry it was opened for. */
function Screen({
  screenData,
  focused,
  parentFocus = {},
}: UIComponentProps & { screenData?: object }) {
  const outer = useReadingOrder(parentFocus);
  const ref = useRef<FocusElement>(null);
  useLayoutEffect(() => {
    if (focused) focusManager.setFocus(ref);
  }, [focused]);
  const id = String(Reflect.get(Object(screenData), "id"));
  return (
    <Focusable {...outer} id={id} ref={ref}>
      {() => <p>{`screen ${id}`}</p>}
    </Focusable>
  );
}

const SCREEN: PluginRecord = { name: "s", identifier: "plain", type: "screen", module: Screen };

/**
 * entries("AB", 2) gives the ids A and B with the titles "AA" and "BB" and the screen types
 * "A-screen" and "B-screen". An empty string gives an empty list.
 */
const entries = (names: string, length: number): FeedEntry[] =>
  names.split("").map((id) => ({ id, title: id.repeat(length), screen_type: `${id}-screen` }));

interface PickerOptions {
  styles?: ConfigurationValues;
  names?: string;
  /** The length of each choice's title. */
  length?: number;
  language?: "en" | "he";
  os?: string;
}

async function openPicker({
  styles = {},
  names = "ABCDE",
  length = 1,
  ...options
}: PickerOptions = {}) {
  // Besides "home", the layout has screens for A to E. The long lists use further letters, whose
  // screen types are not in it.
  const screens = ["home", ..."ABCDE".split("").map((id) => `${id}-screen`)];
  const { Stage, navigator } = createStage({
    layout: { screens: screens.map((id) => ({ id, type: "plain" })) },
    plugins: [SCREEN],
    ...options,
  });
  const component = {
    id: "picker",
    component_type: "screen_picker",
    data: { source: "x", target: "E-screen" },
    styles,
  };
  const draw = (shown: string) => (
    <FocusedContent>
      {(focused, parentFocus) => (
        <ScreenPicker
          component={component}
          componentIndex={0}
          focused={focused}
          orvoPipesData={{ loading: false, data: { entry: entries(shown, length) } }}
          parentFocus={parentFocus}
        />
      )}
    </FocusedContent>
  );
  // The same Stage wraps each call, so a second open finds the choice that the first one left
  // behind.
  const open = () => render(draw(names), { wrapper: Stage });
  return { open, draw, navigator };
}

const choice = (id: string) => `ScreenPickerContainer.picker--${id}`;
/**
 * Takes the one character after "screen ", so "screen B" gives "B". The result is undefined when
 * no screen is drawn.
 */
const textOf = ({ container }: { container: Element }) =>
  /screen (\w)/.exec(container.textContent ?? "")?.[1];

describe("choosing a screen", () => {
  it("takes a press, and coming back finds the last choice", async () => {
    const { open } = await openPicker();
    const view = await open();
    expect(textOf(view)).toBe("A");
    expect(await press("down")).toBe(choice("B"));
    expect(textOf(view), "the focus alone chooses nothing").toBe("A");
    await press("enter");
    expect(textOf(view)).toBe("B");
    await view.unmount();

    const later = await open();
    expect(textOf(later)).toBe("B");
    expect(await press()).toBe(choice("B"));
  });

  // With no entries nothing is selected, so the component's target, E-screen, is shown. The first
  // entries change the provider's key, which mounts it anew and selects A.
  it("is left to the screen beside an empty list, until the list has entries", async () => {
    const { open, draw } = await openPicker({ names: "" });
    const view = await open();
    expect(await press()).toBe("E-screen");
    await view.rerender(draw("ABC"));
    await expect.element(view.getByText("screen A")).toBeVisible();
    expect(view.getByTestId("PickerItem.B").elements()).toHaveLength(1);
  });

  it("leads back to the choice when its feed has become shorter", async () => {
    const { open, draw } = await openPicker();
    const view = await open();
    await press("down", "down", "enter", "right");
    // C moves from index 2 to index 0, but the list stays non-empty, so the provider's key and the
    // choice survive.
    await view.rerender(draw("CDE"));
    expect(await press("left")).toBe(choice("C"));
    expect(textOf(view)).toBe("C");
  });

  // Six entries with B twice are expected to make five items. In the centre the anchor is floor(5
  // / 2) = 2, so the chosen entry is the third label: A in "DEABC", B in "EABCD" after one step
  // right, and E in "CDEAB" after two steps left. Unlike in the first test, moving the focus
  // already changes the screen.
  it("follows the focus in an endless list", async () => {
    const styles = {
      screen_picker_type: "horizontal",
      screen_picker_loop: true,
      screen_picker_loop_item_position: "center",
    };
    // Feeds may repeat an entry.
    const { open, draw } = await openPicker({ styles, names: "ABCDEB" });
    const view = await open();
    const labels = () =>
      [...view.container.querySelectorAll("[data-testid^=PickerItem]")]
        .map(({ textContent }) => textContent)
        .join("");
    // The array's elements are evaluated in order, so the screen and the labels are read after the
    // awaited presses.
    const shown = async (...keys: Parameters<typeof press>) => [
      await press(...keys),
      textOf(view),
      labels(),
    ];
    expect(await shown()).toEqual([choice("A"), "A", "DEABC"]);
    expect(await shown("right")).toEqual([choice("B"), "B", "EABCD"]);
    expect(await shown("left", "left")).toEqual([choice("E"), "E", "CDEAB"]);
    expect(await shown("down", "up")).toEqual([choice("E"), "E", "CDEAB"]);
    await view.rerender(draw("AB"));
    expect(await shown("down", "up")).toEqual([choice("E"), "E", "CDEAB"]);
  });
});

it.each(["android", "samsung_tv", "tvos"])(
  "a long choice ends inside the list on %s",
  async (os) => {
    const view = await (await openPicker({ os, length: 60 })).open();
    const rightOf = (element: Locator) => element.element().getBoundingClientRect().right;
    const text = view.getByText("B".repeat(60));
    expect(rightOf(text)).toBeLessThanOrEqual(rightOf(view.getByTestId("screen_selector")));
  },
);

it.each([
  { os: "android", type: "vertical", key: "down" },
  { os: "samsung_tv", type: "vertical", key: "down" },
  { os: "android", type: "horizontal", key: "right" },
  { os: "samsung_tv", type: "horizontal", key: "right" },
] as const)("a long $type list follows the focus on $os", async ({ os, type, key }) => {
  const names = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
  const styles = { screen_picker_type: type };
  const view = await (await openPicker({ names, styles, os })).open();
  const boxOf = (id: string) => view.getByTestId(id).element().getBoundingClientRect();
  // A holds the focus first, so the 25 letters after it give the 25 presses that lead to Z.
  expect(
    await press(
      ...names
        .slice(1)
        .split("")
        .map(() => key),
    ),
  ).toBe(choice("Z"));
  // Positive while Z sticks out of the frame on the right or below. It is polled because the
  // scroll starts after a 50 ms throttle and may be animated.
  const overhang = () => {
    const [item, frame] = [boxOf("PickerItem.Z"), boxOf("screen_selector")];
    return Math.max(item.right - frame.right, item.bottom - frame.bottom);
  };
  await expect.poll(overhang).toBeLessThanOrEqual(0);
});

// In Hebrew the column and its screen swap sides, so the keys are mirrored. A row has its screen
// below.
describe.each([
  { language: "en", type: "vertical", there: "right", back: "left" },
  { language: "he", type: "vertical", there: "left", back: "right" },
  { language: "en", type: "horizontal", there: "down", back: "up" },
] as const)("a $type picker in $language", ({ language, type, there, back }) => {
  it("leads to its screen and back", async () => {
    const { open } = await openPicker({ language, styles: { screen_picker_type: type } });
    await open();
    expect(await press()).toBe(choice("A"));
    expect(await press(there)).toBe("A-screen");
    expect(await press(back)).toBe(choice("A"));
  });
});
