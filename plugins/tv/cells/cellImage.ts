/*
 * Works out the size of a picture that fills its cell, and reads the aspect ratio from the stored
 * settings.
 */
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { getAspectRatio, getHeight } from "@sunvale/rendering/cells/cellUtils";
import type { CellValues } from "./cellValues";

/**
 * A width of "100%" comes with an undefined height, which leaves aspectRatio as the only hint to
 * the height.
 */
export interface CellImage {
  aspectRatio: number;
  width: number | "100%";
  height: number | undefined;
}

/**
 * Anything stored that is not a text, such as null or a number, counts as not given.
 */
const asText = (value: unknown) => (typeof value === "string" ? value : undefined);

export const readAspectRatio = ({ value }: CellValues) =>
  getAspectRatio(asText(value("image_aspect_ratio")), asText(value("image_aspect_ratio_custom")));

/** An image as wide as the cell, less its own border and margins. */
export function imageOfCellWidth(values: CellValues, cellWidth: number): CellImage {
  const size = (key: string) => toNumberWithDefaultZero(values.value(key));
  const aspectRatio = readAspectRatio(values);
  // With a width of 0 there is nothing to calculate from, and the subtraction below would turn
  // negative.
  if (cellWidth === 0) return { aspectRatio, width: "100%", height: undefined };
  const width =
    cellWidth -
    2 * size("image_border_size") -
    size("image_margin_left") -
    size("image_margin_right");
  // A cell of 400 with an image border of 4 and margins of 10 gives 400 - 8 - 20 = 372, and at
  // 16x9 a height of 209.25.
  return { aspectRatio, width, height: getHeight(width, aspectRatio) };
}
