/*
 * Checks prepareData with two records that overlap in one key, so that merging, casting and
 * defaults show in a single result.
 */
import { expect, it } from "vitest";
import { COLOR_KEYS, FONT_FAMILY_KEYS, NUMBER_KEYS, prepareData } from "./prepareData";

it("reads sizes and colours as styles take them, and fills in those that are not stored", () => {
  const data = prepareData([
    { text_label_1_font_size: "11", cell_background_color: "#80FF0000" },
    { text_label_1_font_size: "12", runtime_font_color: "rgba(1, 2, 3, 1)", image_key: "poster" },
  ]);
  // image_key is in none of the lists and shows that other stored keys pass through.
  const filled = [...NUMBER_KEYS, ...COLOR_KEYS, ...FONT_FAMILY_KEYS, "image_key"];
  expect(new Set(Object.keys(data))).toEqual(new Set(filled));
  expect(data).toMatchObject({
    text_label_1_font_size: 12,
    text_label_2_font_size: 0,
    cell_background_color: "#FF000080",
    runtime_font_color: "rgba(1, 2, 3, 1)",
    image_placeholder_color: "#FFFFFF",
    image_key: "poster",
  });
});
