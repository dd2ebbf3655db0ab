import type { ConfigurationValues } from "../formats";
import { WHITE } from "./colors";

export const MEDIUM = "Ubuntu-Medium";
export const BOLD = "Ubuntu-Bold";

export interface Font {
  family?: string;
  size: number;
  line: number;
}

export interface Label extends Font {
  /** The path of the text in the entry. */
  shows: string;
  color?: string;
  lines?: number;
  /** Top, right, bottom, left. */
  margins?: readonly [number, number, number, number];
}

const SIDES = ["top", "right", "bottom", "left"] as const;

export const edges = (prefix: string, sizes: readonly number[]): ConfigurationValues =>
  Object.fromEntries(SIDES.map((side, index) => [`${prefix}_${side}`, sizes[index] ?? 0]));

/** A cell's label without its font, whose keys differ between the cells. */
export const label = (
  name: string,
  { shows, color = WHITE, lines = 1, margins = [0, 0, 0, 0] }: Label,
): ConfigurationValues => ({
  [`${name}_switch`]: true,
  [`${name}_data_key`]: "other",
  [`${name}_custom_data_key`]: shows,
  [`${name}_font_color`]: color,
  [`${name}_font_color_focused`]: color,
  [`${name}_number_of_lines`]: lines,
  ...edges(`${name}_margin`, margins),
});

export const without = (...names: string[]): ConfigurationValues =>
  Object.fromEntries(names.map((name) => [`${name}_switch`, false]));
