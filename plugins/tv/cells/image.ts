import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import type { CellElementSpec, StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import { getHeight } from "@sunvale/rendering/cells/cellUtils";
import { view } from "@sunvale/rendering/cells/specs";
import type { CellState } from "@sunvale/rendering/model";
import type { CellValues } from "../../cells/cellValues";
import { EntryPicture, OverlayPicture, readAspectRatio } from "../../cells/pictures";
import { radius, spacing } from "../../cells/placement";
import { ifElseFocused } from "../../cells/states";

export interface CellImage {
  aspectRatio: number;
  width: number | "100%";
  height: number | undefined;
}

/** An image as wide as the cell, less its own border and margins. */
export function imageOfCellWidth(values: CellValues, cellWidth: number): CellImage {
  const size = (key: string) => toNumberWithDefaultZero(values.value(key));
  const aspectRatio = readAspectRatio(values);
  if (cellWidth === 0) return { aspectRatio, width: "100%", height: undefined };
  const width =
    cellWidth -
    2 * size("image_border_size") -
    size("image_margin_left") -
    size("image_margin_right");
  return { aspectRatio, width, height: getHeight(width, aspectRatio) };
}

/** The entry's picture, and the overlay that all entries share. */
export function pictures(
  values: CellValues,
  { width, height, aspectRatio }: CellImage,
  overlayPlace?: StyleRecord,
) {
  const borderRadius = radius(values.value("image_corner_radius"));
  const size = { width, height, aspectRatio, borderRadius };
  const props = { applyMaxSize: true };
  return [
    EntryPicture(values, size, props),
    OverlayPicture(values.value("image_overlay"), { ...overlayPlace, ...size }, props),
  ];
}

/** The frame around an image, which shows the focus. */
export const imageBorder = ({ value }: CellValues, state: CellState): StyleRecord => ({
  borderRadius: radius(value("image_border_corner_radius")),
  borderColor: value(ifElseFocused(state, "image_focused_border_color", "image_border_color")),
  borderWidth: value("image_border_size"),
  overflow: "hidden",
});

/** An image and what lies on it, with its margins inside its border. */
export const ImageContainer = (
  values: CellValues,
  state: CellState,
  cellImage: CellImage,
  ...elements: (CellElementSpec | null)[]
) =>
  view(
    imageBorder(values, state),
    view(spacing(values, "margin", "image"), ...pictures(values, cellImage), ...elements),
  );

/** The keys of a badge's picture: televisions have a second one for focused cells. */
export const badgeKeys = (state: CellState) => ({
  prefix: "content_badge_",
  ending: ifElseFocused(state, "_focused", ""),
});
