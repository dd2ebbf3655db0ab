/*
 * Works out how large a cell's image is and turns that into specs for the picture, its overlay and
 * the frame around both. `imageOfCellWidth` makes a `CellImage` from the cell's width, `pictures`
 * gives that one size to picture and overlay, and `ImageContainer` puts them inside the border,
 * followed by the caller's own elements. The focus state touches only the border's colour.
 */
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import type { CellElementSpec, StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import { getAspectRatio, getHeight } from "@sunvale/rendering/cells/cellUtils";
import { image, view } from "@sunvale/rendering/cells/specs";
import type { CellState } from "@sunvale/rendering/model";
import type { CellValues } from "./cellValues";
import { ifElseFocused, radius, spacing } from "./placement";

/**
 * Either both sizes are known, or the width is "100%" and the height is undefined, in which case
 * the aspect ratio has to give the height.
 */
export interface CellImage {
  aspectRatio: number;
  width: number | "100%";
  height: number | undefined;
}

export const readAspectRatio = ({ value }: CellValues) =>
  getAspectRatio(asText(value("image_aspect_ratio")), asText(value("image_aspect_ratio_custom")));

/** An image as wide as the cell, less its own border and margins. */
export function imageOfCellWidth(values: CellValues, cellWidth: number): CellImage {
  const size = (key: string) => toNumberWithDefaultZero(values.value(key));
  const aspectRatio = readAspectRatio(values);
  // A cell width of 0 leaves nothing to subtract from, so the image fills its parent and takes its
  // height from the aspect ratio.
  if (cellWidth === 0) return { aspectRatio, width: "100%", height: undefined };
  // The border counts twice, once for each side, while the margins have a key each. A cell of 320
  // with a border of 2 and margins of 8 and 8 leaves 320 - 4 - 16 = 300, and the height follows
  // from that.
  const width =
    cellWidth -
    2 * size("image_border_size") -
    size("image_margin_left") -
    size("image_margin_right");
  return { aspectRatio, width, height: getHeight(width, aspectRatio) };
}

/** The entry's picture, and the one that lies over every entry's. */
export function pictures(
  { value }: CellValues,
  { width, height, aspectRatio }: CellImage,
  overlayPlace: StyleRecord = { top: 0, left: 0 },
): CellElementSpec[] {
  // Shared by the picture and the overlay, so that they cover the same area with the same corners.
  const size = { width, height, aspectRatio, borderRadius: radius(value("image_corner_radius")) };
  const props = { resizeMode: "cover", applyMaxSize: true };
  const picture = image(
    { ...size, backgroundColor: value("image_placeholder_color") },
    {
      data: [{ propName: "uri", func: "image_src_from_media_item", args: [value("image_key")] }],
      props: { ...props, placeholderImage: value("image_placeholder_image") },
    },
  );
  const uri = value("image_overlay");
  if (!uri) return [picture];
  // A caller's `overlayPlace` replaces the default as a whole: passing only `bottom` drops `top`
  // and `left` too.
  const place = { position: "absolute", ...overlayPlace };
  // The overlay comes second so that it is drawn over the picture. Its address is fixed in
  // `source`, as it does not depend on the entry.
  return [picture, image({ ...place, ...size }, { props: { ...props, source: { uri } } })];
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
