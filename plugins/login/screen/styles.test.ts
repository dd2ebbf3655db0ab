import { createOrvoStore } from "@sunvale/foundation/createStore";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test } from "vitest";
import { inputFieldStyle, splitInputTypeStyles } from "./fieldStyles";
import { mapKeyToStyle } from "./styles";
import { getLocalizations } from "./texts";

beforeEach(() => {
  installHost(createMemoryHost({ os: "android", isTV: false }));
  createOrvoStore();
});

test("a field has colours of its own while it is focused or filled", () => {
  const values = {
    input_font_color: "#ffffff",
    input_background: "#000000",
    input_background_focused: "#222222",
    input_border_color_filled: "#333333",
  };
  expect(splitInputTypeStyles({ ...mapKeyToStyle("input", values) })).toMatchObject({
    default: { color: "#ffffff", backgroundColor: "#000000" },
    focused: { backgroundColor: "#222222" },
    filled: { borderColor: "#333333" },
  });
  const fonts = { fields_font_android: "Roboto", fields_font_ios: "Helvetica" };
  expect(inputFieldStyle(fonts)).toMatchObject({
    fontFamily: "Roboto",
    borderBottomColor: "#A9A9A9",
  });
});

test("the plugin's own texts stand in for those that the layout does not set", () => {
  const texts = getLocalizations({
    en: { sign_out: null, sing_in_later: "", sing_in_title: "Hello" },
  });
  expect(texts).toMatchObject({ sign_out: "Sign Out", sing_in_later: "", sing_in_title: "Hello" });
});
