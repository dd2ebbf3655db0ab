import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test } from "vitest";
import { getDeviceInfo, isIPhoneX } from "./dimensions";
import {
  getScreenOrientation,
  isOrientationCompatible,
  ORIENTATIONS,
  ORIENTATIONS_BUILDER,
} from "./orientation";

beforeEach(() => installHost(createMemoryHost({ os: "ios", isTV: false })));

test.each([
  ["a phone", 390, 844, { isTablet: false, orientation: "portrait" }],
  ["a phone on its side", 844, 390, { isTablet: false, orientation: "landscape" }],
  ["a tablet", 1024, 768, { isTablet: true, orientation: "landscape" }],
  ["a square", 1024, 1024, { isTablet: true, orientation: "portrait" }],
])("%s is known by its size", (_, width, height, expected) => {
  expect(getDeviceInfo({ width, height, scale: 2 })).toEqual({ scale: 2, ...expected });
});

test("a television is no tablet, and only long iPhones lack a home button", () => {
  const sizes = [
    { width: 390, height: 844 },
    { width: 375, height: 667 },
    { width: 820, height: 1180 },
  ];
  expect(sizes.map(isIPhoneX)).toEqual([true, false, false]);
  installHost(createMemoryHost({ os: "android", isTV: true }));
  expect(getDeviceInfo({ width: 1920, height: 1080, scale: 1 }).isTablet).toBe(false);
});

test("an orientation has a name and a value, and fits windows of its shape", () => {
  expect(ORIENTATIONS_BUILDER.toString(6)).toBe("landscapeSensor");
  expect(ORIENTATIONS_BUILDER.fromString("all")).toBe(15);
  const layoutData = { width: 1920, height: 1080 };
  const fits = (orientation: number) => isOrientationCompatible({ orientation, layoutData });
  const { portrait, all, landscapeSensor } = ORIENTATIONS;
  expect([portrait, all, landscapeSensor].map(fits)).toEqual([false, true, true]);
});

const asking = (screen_orientation: string) => ({ general: { screen_orientation } });

test.each([
  ["a tablet lies down whatever the screen says", asking("portrait"), { isTablet: true }, 6],
  ["unless it is made to stand", asking("portrait"), { isTablet: true, isTabletPortrait: true }, 1],
  ["a phone follows the screen", asking("landscapeLeft"), { isTablet: false }, 4],
  [
    "and first the one that it leads to",
    { ...asking("all"), targetScreen: asking("portrait") },
    { isTablet: false },
    1,
  ],
  ["and stands without a setting", {}, { isTablet: false }, 1],
])("%s", (_, screenData, layoutData, orientation) => {
  expect(getScreenOrientation({ screenData, layoutData })).toBe(orientation);
});
