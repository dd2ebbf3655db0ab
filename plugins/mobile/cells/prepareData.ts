/*
 * Merges the stored records of a cell and brings the listed keys into the form that styles need.
 * The key lists decide which values are cast as numbers, which as colours and which are only made
 * present; prepareData runs each list through its own cast. Keys outside the lists stay as stored.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import { transformColorCode } from "@sunvale/config/values/transforms";

export const DEFAULT_COLOR = "#FFFFFF";
export const DEFAULT_NUMBER = 0;

const PLATFORMS = ["ios", "android"];
const SPACING = ["top", "right", "bottom", "left"];

/**
 * Goes line by line: the suffixes font_size and line_height give text_label_1_font_size,
 * text_label_1_line_height, text_label_2_font_size and so on.
 */
const ofLabels = (...suffixes: string[]) =>
  [1, 2, 3].flatMap((line) => suffixes.map((suffix) => `text_label_${line}_${suffix}`));

export const COLOR_KEYS = [
  ...ofLabels("font_color", "font_color_focused"),
  "runtime_font_color",
  "runtime_background_color",
  "cell_background_color",
  "cell_background_color_focused",
  "image_placeholder_color",
];

export const NUMBER_KEYS = [
  ...ofLabels(
    "number_of_lines",
    "font_size",
    "line_height",
    "letter_spacing",
    ...SPACING.map((side) => `margin_${side}`),
  ),
  ...SPACING.map((side) => `runtime_padding_${side}`),
  "runtime_font_size",
  "runtime_line_height",
  "runtime_letter_spacing",
  "runtime_corner_radius",
  "runtime_margin_right",
  "runtime_margin_bottom",
  "image_corner_radius",
  "cell_padding_bottom",
  "cell_corner_radius",
  "cell_margin_bottom",
];

export const FONT_FAMILY_KEYS = [
  ...PLATFORMS.map((platform) => `runtime_font_family_${platform}_font_selector`),
  ...ofLabels(...PLATFORMS.map((platform) => `family_${platform}_font_selector`)),
];

const BADGE = { width: 44, height: 44 };

/** The sizes of a cell's elements where nothing is configured. */
export const DEFAULT_CELL_STYLES = {
  background_image: { width: "100%", height: undefined, aspect_ratio: 16 / 9 },
  container: {},
  content_badge: BADGE,
  image_container: {},
  image_overlay: { width: 399, height: 244, aspect_ratio: 399 / 244 },
  lock_badge: BADGE,
  text_label_1: {},
  text_label_2: {},
  text_label_3: {},
};

/**
 * Only null and undefined give the default. An empty text becomes 0 by Number itself, and text
 * that is no number becomes NaN.
 */
export const castAndFallbackNumber = (value: unknown): number => Number(value ?? DEFAULT_NUMBER);

export const castAndFallbackColor = (value: unknown): string =>
  transformColorCode(String(value ?? DEFAULT_COLOR));

/**
 * The stored values of one cell, parsed for styles, with defaults for missing sizes and colours. It is for cell plugins
 * from outside; the app's own cells read their values through their manifests.
 */
export function prepareData(records: readonly ConfigurationValues[]): ConfigurationValues {
  // Later records win, and the new object as target leaves the records unchanged.
  const merged: ConfigurationValues = Object.assign({}, ...records);
  const read = (keys: string[], cast: (value: unknown) => unknown) =>
    Object.fromEntries(keys.map((key) => [key, cast(merged[key])]));
  // The casts follow the merged values so that they replace the stored ones. A font family that is
  // not stored is still listed, with the value undefined.
  return {
    ...merged,
    ...read(NUMBER_KEYS, castAndFallbackNumber),
    ...read(COLOR_KEYS, castAndFallbackColor),
    ...read(FONT_FAMILY_KEYS, (value) => value),
  };
}
