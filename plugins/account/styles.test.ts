import { addSink } from "@sunvale/foundation/logging/glintCore";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, it } from "vitest";
import { mapLabelKeyToStyle, mapViewKeyToStyle } from "./styles";

const STYLES = {
  button_1_background_color: "navy",
  button_1_background_color_focused: "gold",
  button_1_radius: "36",
  button_1_border: "2",
  button_1_width: "100%",
  button_1_height: "tall",
  button_1_title_color: "white",
  button_1_title_color_focused: "",
  button_1_title_text_font_android_tv: "Ubuntu-Bold",
  button_1_title_text_fontsize: "30",
  button_2_border: "wide",
};
const button = (number: number, isFocused = false) => ({
  key: `button_${number}`,
  obj: STYLES,
  isFocused,
});

const log: unknown[] = [];

beforeEach(() => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  log.length = 0;
  addSink("test", ({ event }) => log.push(event.message));
});

it("a focused button has its own values over the common ones, and values that a device cannot draw are left out", () => {
  const plain = { backgroundColor: "navy", borderRadius: 36, borderWidth: 2, width: "100%" };
  expect(mapViewKeyToStyle(button(1))).toEqual(plain);
  expect(mapViewKeyToStyle(button(1, true))).toEqual({ ...plain, backgroundColor: "gold" });
  const text = { color: "white", fontFamily: "Ubuntu-Bold", fontSize: 30 };
  expect(mapLabelKeyToStyle(button(1, true))).toEqual(text);
  expect(log).toEqual([]);
});

it("warns of a border that is no number", () => {
  expect([mapViewKeyToStyle(button(2)), mapViewKeyToStyle(button(3))]).toEqual([{}, {}]);
  expect(log).toEqual([
    "Expected number but got something else: wide for key: button_2_border",
    "Expected number but got something else: undefined for key: button_3_border",
  ]);
});
