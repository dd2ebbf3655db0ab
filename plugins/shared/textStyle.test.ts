/*
 * Checks that readTextStyle reads the keys of the running device, with a host in memory playing
 * that device, and that fallbacks fill what the configuration lacks.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test } from "vitest";
import { readTextStyle } from "./textStyle";

/**
 * The line height of 0 converts to undefined, so the fallback of 20 wins on Android.
 */
const CONFIGURED: Record<string, unknown> = {
  title_color: "red",
  title_font_android: "Roboto-Bold",
  title_fontsize_android: "18",
  title_lineheight_android: 0,
  title_fontsize_ios: 16,
};
const read = (os: string) => {
  installHost(createMemoryHost({ os, isTV: false }));
  return readTextStyle("controls", "title", (key) => CONFIGURED[key], { lineHeight: 20 });
};

test("each device has its own fonts, and a number that says nothing gives way", () => {
  expect(read("android")).toEqual({
    color: "red",
    fontFamily: "Roboto-Bold",
    fontSize: 18,
    lineHeight: 20,
  });
  expect(read("ios")).toEqual({ color: "red", fontSize: 16, lineHeight: 20 });
});
