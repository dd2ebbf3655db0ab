/*
 * Checks that a screen's margins and paddings come out as numbers, that unusable values such as ""
 * and "abc" leave their keys out, and that a tablet reads its own keys only when the styles set
 * `tablet_theme`.
 */
import { expect, it } from "vitest";
import { getScreenConfiguration } from "./useScreenConfiguration";

it.each([
  {
    styles: { screen_margin_top: "0", screen_padding_left: 12 },
    expected: { marginTop: 0, paddingLeft: 12 },
  },
  { styles: { screen_margin_top: "", screen_margin_bottom: "abc" }, expected: {} },
  {
    name: "a tablet's theme has no values of the phone's",
    isTablet: true,
    styles: { tablet_theme: true, screen_padding_top: 8, tablet_screen_background_color: "red" },
    expected: { backgroundColor: "red" },
  },
  { isTablet: true, styles: { screen_padding_top: 8 }, expected: { paddingTop: 8 } },
])("a screen's frame from $styles", ({ styles, isTablet = false, expected }) => {
  expect(getScreenConfiguration({ id: "a", type: "b", styles }, isTablet)).toEqual(expected);
});
