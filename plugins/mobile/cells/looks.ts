import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import type { StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import type { CellState } from "@sunvale/rendering/model";
import type { CellValues } from "../../cells/cellValues";

/** The colour for a state; in some keys the state stands before the colour's name, in others after it. */
export function stateColor(
  { value }: CellValues,
  state: CellState,
  prefix: string,
  name: string,
): unknown {
  if (state === "default") return value(`${prefix}_${name}`);
  return value(`${prefix}_${name}_${state}`) ?? value(`${prefix}_${state}_${name}`);
}

/** The shadow of a cell or its image; opacities are configured in percent. */
export const shadow = ({ value }: CellValues, prefix: string): StyleRecord => ({
  elevation: value(`${prefix}_elevation`),
  shadowColor: value(`${prefix}_shadow_color`),
  shadowOffset: {
    width: value(`${prefix}_shadow_offset_width`),
    height: value(`${prefix}_shadow_offset_height`),
  },
  shadowOpacity: toNumberWithDefaultZero(value(`${prefix}_shadow_opacity`)) / 100,
  shadowRadius: value(`${prefix}_shadow_radius`),
});

/** The distances between an image and the edges of its cell. */
interface Insets {
  top?: number;
  right?: number;
  bottom?: number;
  left?: number;
}

export function imageInsets({ value }: CellValues): Insets {
  const inset = (side: string) =>
    toNumberWithDefaultZero(value(`image_margin_${side}`)) +
    toNumberWithDefaultZero(value(`cell_padding_${side}`));
  return {
    top: inset("top"),
    right: inset("right"),
    bottom: inset("bottom"),
    left: inset("left"),
  };
}

/**
 * The radii of an image's corners. Where the image fills a corner of the cell, the greater radius of the two
 * applies.
 */
export function mainImageBorderRadiusOverride(
  cellRadius: unknown,
  imageRadius: unknown,
  { top = 0, right = 0, bottom = 0, left = 0 }: Insets = {},
): StyleRecord {
  const own = toNumberWithDefaultZero(imageRadius);
  const cell = Math.max(own, toNumberWithDefaultZero(cellRadius));
  const corner = (inset: number) => (inset === 0 ? cell : own);
  return {
    borderTopLeftRadius: corner(top + left),
    borderTopRightRadius: corner(top + right),
    borderBottomLeftRadius: corner(bottom + left),
    borderBottomRightRadius: corner(bottom + right),
  };
}
