/*
 * Checks the configuration, the computed styles and the scroll targets without rendering anything.
 * Each test starts on an in-memory Android TV host, which a test may replace to act as another
 * device, and global values are restored afterwards. The manifest's defaults take part, so
 * changing one can alter the numbers expected here.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { parseConfiguration } from "./pickerConfiguration";
import { getStyles } from "./pickerStyles";
import { anchorIndex, scrollTargets } from "./scrolling";

const useDevice = (os: string) => installHost(createMemoryHost({ os, isTV: true }));
beforeEach(() => useDevice("android"));
afterEach(() => vi.unstubAllGlobals());

const parse = (styles = {}) => parseConfiguration({ styles });

describe("the configuration", () => {
  it("has the fonts of the running television under common names", () => {
    // The Android value beats the plain font_size of 30 and is turned from a string into the
    // number 31. On the web the Samsung value, 32, is taken.
    const styles = { font_size: 30, android_tv_font_size: "31", samsung_tv_font_size: 32 };
    expect(parse(styles)).toMatchObject({ font_size: 31, font_family: "Ubuntu-Medium" });
    expect(parse(styles)).not.toHaveProperty("android_tv_font_size");
    useDevice("web");
    expect(parse(styles)).toMatchObject({ font_size: 32 });
  });

  it("still reads the keys of pickers with one layout", () => {
    // When both keys are present the older one wins, so the result is 250 and not 300.
    const styles = { screen_picker_width: 250, screen_picker_vertical_width: 300 };
    expect(parse(styles).screen_picker_vertical_width).toBe(250);
  });

  it("knows the endless list only where that is tried out", () => {
    expect(parse()).not.toHaveProperty("screen_picker_loop");
    // A value that is set is converted to a boolean even though this platform's manifest does not
    // list the field.
    expect(parse({ screen_picker_loop: "false" }).screen_picker_loop).toBe(false);
    vi.stubGlobal("__test_platform", "android_tv");
    expect(parse()).toMatchObject({ screen_picker_loop_item_position: "center" });
  });
});

it.each(["android", "samsung_tv"])("stands at its place on the screen, on %s", (os) => {
  useDevice(os);
  // The top is the default position of 200 less the margin of 180, which leaves 20.
  const styles = getStyles(parse(), { screen_margin_top: 180 }, { screen_margin_top: "" });
  expect(styles.pickerWrapper).toMatchObject({ left: 124, top: 20 });
  expect(styles.container?.paddingLeft).toBe(424);
  expect(styles.pickerListWrapper?.maxHeight).toBe(880);
});

describe("scrolling", () => {
  // The cases use five entries. Each lists only what differs from the shared target, and the
  // number before it is the focused index. The endless row is given index 1 but still aims at 3,
  // without animation.
  const HORIZONTAL = { screen_picker_type: "horizontal", component_padding_left: 124 };
  const LOOP = { ...HORIZONTAL, screen_picker_loop: true };
  const target = { viewPosition: 0, viewOffset: 0, animated: true };

  it.each([
    ["a column keeps the focused item in its middle", {}, 3, { index: 3, viewPosition: 0.5 }],
    ["a row starts with it", HORIZONTAL, 3, { index: 3 }],
    ["a row's last item leaves the padding free", HORIZONTAL, 4, { index: 4, viewOffset: 124 }],
    [
      "an endless row stays at its anchor",
      { ...LOOP, screen_picker_loop_item_position: "right", component_padding_right: 50 },
      1,
      { index: 3, viewPosition: 1, viewOffset: 30, animated: false },
    ],
  ])("%s", (_name, styles, index, expected) => {
    const configuration = parse(styles);
    const flag = configuration.screen_picker_type === "horizontal" ? 0 : 1;
    const anchor = anchorIndex(configuration, 5);
    expect(scrollTargets(configuration, { anchor, count: 5, index, flag })).toEqual([
      { ...target, ...expected },
    ]);
  });

  it("ignores what is not in the list", () => {
    // An index of -1 is what ScreenSelector passes when no displayed entry is the chosen one. A
    // lone entry has its anchor at 0, even on the right.
    expect(scrollTargets(parse(), { anchor: 0, count: 2, index: -1, flag: 1 })).toEqual([]);
    expect(anchorIndex({ screen_picker_loop_item_position: "right" }, 1)).toBe(0);
  });
});
