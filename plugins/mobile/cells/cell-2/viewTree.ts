/*
 * Turns a cell's configured values and state into the elements of a row. The optional borders
 * stand above and below the cell's box; inside it, picture, texts and end container share one row,
 * with a place for the progress bar beneath. The helpers read the same options and keep nothing
 * between draws. Two things have several possible places: the button, for which isActionOnImage
 * decides in both containers, and the progress bar, which is offered a place on the image, at the
 * texts and at the bottom of the cell.
 */
import type { CellElementSpec } from "@sunvale/rendering/cells/cellConfiguration";
import { compact, image, view } from "@sunvale/rendering/cells/specs";
import { ActionButton } from "../../../cells/actionButton";
import { ContentBadge, createBadgeUrl, LockBadge } from "../../../cells/badges";
import { LOCK_DATA_KEY } from "../../../cells/fields";
import { ARROW_ICON } from "../../../cells/icons";
import type { CellTreeOptions, CellViewTree } from "../../../cells/masterCell";
import { EntryPicture, OverlayPicture, readAspectRatio } from "../../../cells/pictures";
import { spacing } from "../../../cells/placement";
import { BOTTOM_OF_CELL, ON_TOP_OF_IMAGE, ProgressBar } from "../../../cells/progressBar";
import { imageInsets, mainImageBorderRadiusOverride, shadow, stateColor } from "../looks";
import { RuntimeSwitch, TextLabelWithProgressBar } from "../texts";
import { LABELS } from "./manifest";

function CellBorder({ values, state }: CellTreeOptions, side: "top" | "bottom") {
  const prefix = `cell_border_${side}`;
  // A border that is off gives null, which compact in viewTree drops, so it leaves no gap.
  if (!values.value(`${prefix}_switch`)) return null;
  return view({
    height: values.value(`${prefix}_thickness`),
    alignSelf: "stretch",
    ...spacing(values, "margin", prefix),
    backgroundColor: stateColor(values, state, prefix, "color"),
  });
}

/** The button is drawn on the image, unless its configured position is in the cell. */
const isActionOnImage = ({ values }: CellTreeOptions) =>
  !String(values.value("action_position")).includes("cell");

/** With texts to its right, the image does not touch the right corners of the cell. */
const BESIDE_TEXTS = { right: Number.POSITIVE_INFINITY };

function ImageContainer(options: CellTreeOptions) {
  const { values, isRTL } = options;
  const { value } = values;
  const margins = spacing(values, "margin", "image");
  // Without a picture the margins stay, so the texts keep that distance from the edge. A button
  // placed on the image goes away with it, since CellBadgeContainer draws only a button placed in
  // the cell.
  if (!value("image_switch")) return view({ width: 0, ...margins });
  const size = { width: value("image_width"), aspectRatio: readAspectRatio(values) };
  const radii = [value("cell_corner_radius"), value("image_corner_radius")] as const;
  // BESIDE_TEXTS must come last to replace the configured right inset. With a cell radius of 12
  // and no other settings the corners become 12, 0, 0, 12, clockwise from the top left.
  const insets = { ...imageInsets(values), ...BESIDE_TEXTS };
  const box = { ...size, ...mainImageBorderRadiusOverride(...radii, insets) };
  // Two boxes of the same shape are needed: the inner one clips the picture and what lies on it,
  // while the outer one stays unclipped, because clipping on the same view would cut off its
  // shadow on iOS.
  return view(
    {
      ...box,
      alignSelf: "flex-start",
      ...margins,
      backgroundColor: value("image_placeholder_color"),
      ...shadow(values, "image"),
    },
    view(
      { ...box, overflow: "hidden" },
      EntryPicture(values, box),
      OverlayPicture(value("image_overlay_image"), {
        ...size,
        ...mainImageBorderRadiusOverride(...radii, BESIDE_TEXTS),
      }),
      ContentBadge(values, { isRTL }),
      LockBadge(values, { isRTL, dataKey: LOCK_DATA_KEY }),
      isActionOnImage(options) ? ActionButton(values, { isRTL }) : null,
      RuntimeSwitch(values, (platform) => `${platform}_runtime`),
      ProgressBar(values, ON_TOP_OF_IMAGE),
    ),
  );
}

function CellBadge({ values, state, isRTL }: CellTreeOptions): CellElementSpec | null {
  const { value } = values;
  if (!value("cell_badge_switch")) return null;
  const own = value(state === "selected" ? "selected_cell_badge" : "cell_badge");
  // A configured picture wins; without one, createBadgeUrl supplies the address. Only the arrow is
  // mirrored when reading from the right, because it points along the row, while other pictures
  // must keep their shape.
  return image(
    {
      width: value("cell_badge_width"),
      height: value("cell_badge_height"),
      marginLeft: value("cell_badge_margin_left"),
      marginRight: value("cell_badge_margin_right"),
      ...(isRTL && own === ARROW_ICON && { transform: [{ scaleX: -1 }] }),
    },
    {
      data: [{ propName: "uri", func: own ? () => own : createBadgeUrl(values) }],
      props: { resizeMode: "cover" },
    },
  );
}

/** The badge or the button at the end of the row. */
function CellBadgeContainer(options: CellTreeOptions) {
  const { values, isRTL } = options;
  // The opposite choice to the one in ImageContainer, so the button is never drawn twice.
  const button = isActionOnImage(options) ? null : ActionButton(values, { isRTL });
  // ActionButton is placed absolutely, as over an image. Here the position is replaced, so that
  // the button takes up width in the row and the texts make room for it.
  return view(
    { flexDirection: "row", alignItems: "center", overflow: "hidden" },
    CellBadge(options),
    button && { ...button, style: { ...button.style, position: "relative" } },
  );
}

/** A row: an image, up to four lines of text beside it, and a badge or a button at its end. */
export const viewTree: CellViewTree = (options) => {
  const { state, values } = options;
  // Names the font setting of a platform, such as android_font_family; it has to match the keys in
  // the manifest.
  const fontKey = (platform: string) => `${platform}_font_family`;
  const labels = LABELS.map((name) => TextLabelWithProgressBar({ values, state, fontKey }, name));
  return compact([
    CellBorder(options, "top"),
    view(
      {
        flex: 1,
        alignSelf: "stretch",
        borderRadius: values.value("cell_corner_radius"),
        ...spacing(values, "padding", "cell"),
        ...spacing(values, "margin", "cell"),
        backgroundColor: stateColor(values, state, "cell", "background_color"),
        ...shadow(values, "cell"),
      },
      view(
        { flex: 1, flexDirection: "row" },
        ImageContainer(options),
        view({ flex: 1, justifyContent: "center" }, ...labels),
        CellBadgeContainer(options),
      ),
      ProgressBar(values, BOTTOM_OF_CELL),
    ),
    CellBorder(options, "bottom"),
  ]);
};
