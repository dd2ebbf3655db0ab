/*
 * Lays out a cell as a row of picture, text column and state badge. Widths are worked out before
 * the tree is built, because the text column is given exactly what the picture and the badge leave
 * over. That sum only holds while the measuring and the drawing functions read the same settings:
 * getCellBadgeWidth and CellBadge share a switch, and imageGeometry and ImageContainer share
 * border, margins and paddings. A change on one side needs the same change on the other.
 */
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { isAndroidTVPlatform, isTvOSPlatform, platformSelect } from "@sunvale/host/platform";
import { getCellWidth, getHeight } from "@sunvale/rendering/cells/cellUtils";
import { compact, image, view } from "@sunvale/rendering/cells/specs";
import { ContentBadge, LockBadge } from "../../../cells/badges";
import type { CellValues } from "../../../cells/cellValues";
import type { CellTreeOptions, CellViewTree } from "../../../cells/masterCell";
import { readAspectRatio } from "../../../cells/pictures";
import { radius, spacing } from "../../../cells/placement";
import { BOTTOM_OF_CELL, ON_TOP_OF_IMAGE, ProgressBar } from "../../../cells/progressBar";
import { ifElseFocused, ifElseFocusedSelected } from "../../../cells/states";
import { insertButtonsBetweenLabels } from "../buttonPlace";
import { TvActionButtons } from "../buttonRow";
import { badgeKeys, type CellImage, imageBorder, pictures } from "../image";
import {
  getTextTransform,
  RuntimeLabel,
  TextLabelWithProgressBar,
  withAntialiasing,
} from "../texts";

const LABELS = ["text_label_1", "text_label_2", "text_label_3", "text_label_4"];

/**
 * The room that the badge takes from the row, margins included, or 0 while it is switched off.
 * With the default sizes this is 90, which narrows the text column of a cell 1000 wide from 610 to
 * 520.
 */
export function getCellBadgeWidth({ value }: Pick<CellValues, "value">): number {
  if (!value("cell_badge_switch")) return 0;
  // Stored sizes may be texts such as "452", which + would join instead of adding up.
  const size = (name: string) => toNumberWithDefaultZero(value(`cell_badge_${name}`));
  return size("margin_left") + size("margin_right") + size("width");
}

/**
 * Measures the picture and the whole box around it. contentWidth counts the border once for each
 * side and adds margins and paddings, so the default picture of 352 takes 390 of the row. The
 * height follows from the bare picture width: 198 for 352.
 */
function imageGeometry(values: CellValues) {
  const size = (name: string) => toNumberWithDefaultZero(values.value(`image_${name}`));
  const width = size("width");
  const aspectRatio = readAspectRatio(values);
  const contentWidth =
    width +
    2 * size("border_size") +
    size("margin_left") +
    size("margin_right") +
    size("padding_right") +
    size("padding_left");
  return { width, aspectRatio, height: getHeight(width, aspectRatio), contentWidth };
}

function ImageContainer({ state, values, isRTL }: CellTreeOptions, image: CellImage) {
  const { value } = values;
  // The image padding is repeated as a position, since a parent's padding does not move a view
  // that is placed absolutely.
  const overlayPlace = { top: value("image_padding_top"), left: value("image_padding_left") };
  // The margin goes on an outer view and the border with the padding on an inner one, so the
  // border runs between the two.
  return view(
    spacing(values, "margin", "image"),
    view(
      { ...imageBorder(values, state), ...spacing(values, "padding", "image") },
      ...pictures(values, image, overlayPlace),
      ContentBadge(values, { isRTL, ...badgeKeys(state) }),
      LockBadge(values, { isRTL }),
      RuntimeLabel(values, withAntialiasing()),
      ProgressBar(values, ON_TOP_OF_IMAGE),
    ),
  );
}

/**
 * The width must already be free of picture and badge, as nothing is subtracted here.
 */
function TextContainer({ state, values }: CellTreeOptions, width: number) {
  const { value, record } = values;
  const groups = LABELS.map((name) => {
    const of = (suffix: string) => value(`${name}_${suffix}`);
    // The font colour has a value for each of the four states, while the background only tells
    // focused from not focused.
    return TextLabelWithProgressBar(values, name, {
      color: ifElseFocusedSelected(
        state,
        of("font_color_focused"),
        of("font_color_selected"),
        of("font_color_focused_selected"),
        of("font_color"),
      ),
      backgroundColor: of(ifElseFocused(state, "focused_background_color", "background_color")),
      width,
      alignmentFallback: "flex-start",
      extra: { textTransform: getTextTransform(of("text_transform")), ...withAntialiasing() },
    });
  });
  // The top padding equals the image border, so the text starts level with the picture and not
  // with its frame. Labels that yield nothing are dropped by compact before the buttons are placed
  // among the rest.
  return view(
    {
      flexDirection: "column",
      justifyContent: "center",
      paddingTop: value("image_border_size"),
      width,
      height: platformSelect({ web: "auto", default: "100%" }),
    },
    ...insertButtonsBetweenLabels(record, TvActionButtons(values, state), compact(groups)),
  );
}

function CellBadge({ state, values }: CellTreeOptions) {
  const { value } = values;
  // Must stay the same test as in getCellBadgeWidth, or the row would keep room for a badge that
  // is not drawn, or draw one without room.
  if (!value("cell_badge_switch")) return null;
  const badge = ifElseFocusedSelected(
    state,
    value("cell_badge_focused"),
    value("cell_badge_selected"),
    value("cell_badge_focused_selected"),
    value("cell_badge_default"),
  );
  // The address is settled by the state above, so func returns it whatever entry the cell shows.
  return view(
    { flex: isTvOSPlatform() || isAndroidTVPlatform() ? undefined : 1 },
    image(
      {
        width: value("cell_badge_width"),
        height: value("cell_badge_height"),
        ...spacing(values, "margin", "cell_badge"),
      },
      { data: [{ propName: "uri", func: () => badge }] },
    ),
  );
}

/** One row: the image, beside it up to four lines of text, and a badge that follows the state. */
export const viewTree: CellViewTree = (options) => {
  const { state, values, componentStyles } = options;
  const { value } = values;
  const size = (key: string) => toNumberWithDefaultZero(value(key));
  const geometry = imageGeometry(values);
  const hasImage = Boolean(value("image_switch"));
  // What is left for picture and text: a cell 900 wide with paddings of 16 and 24, no border and
  // no badge has 860, of which the default picture box takes 390 and the text 470. The border
  // counts twice because it takes room on both sides.
  const rowWidth =
    getCellWidth(componentStyles) -
    size("cell_padding_right") -
    size("cell_padding_left") -
    getCellBadgeWidth(values) -
    2 * size("cell_border_size");
  /** "cell_<state>_<name>" for the state, "cell_<name>" otherwise. */
  const colour = (name: string) =>
    ifElseFocusedSelected(
      state,
      value(`cell_focused_${name}`),
      value(`cell_selected_${name}`),
      value(`cell_focused_selected_${name}`),
      value(`cell_${name}`),
    );
  const flex = isTvOSPlatform() ? undefined : 1;

  // Without a picture the text column takes the whole rowWidth. The badge needs no further
  // subtraction here, as rowWidth is already without it.
  const row = view(
    {
      flex,
      flexDirection: "row",
      overflow: "hidden",
      borderRadius: radius(value("cell_corner_radius")),
      backgroundColor: colour("background_color"),
      ...spacing(values, "padding", "cell"),
    },
    hasImage ? ImageContainer(options, geometry) : null,
    TextContainer(options, hasImage ? rowWidth - geometry.contentWidth : rowWidth),
    CellBadge(options),
  );
  // The indicator lines belong to the outer view and the border to the one inside it, so that each
  // has its own colour and thickness. The progress bar follows the row within the border, where
  // the hidden overflow clips it to the rounded corners.
  return view(
    {
      flex,
      overflow: "hidden",
      borderTopColor: colour("indicator_top_color"),
      borderTopWidth: value("cell_indicator_top_size"),
      borderBottomColor: colour("indicator_bottom_color"),
      borderBottomWidth: value("cell_indicator_bottom_size"),
    },
    view(
      {
        flex,
        borderRadius: radius(value("cell_border_corner_radius")),
        borderColor: colour("border_color"),
        borderWidth: value("cell_border_size"),
        overflow: "hidden",
      },
      row,
      ProgressBar(values, BOTTOM_OF_CELL),
    ),
  );
};
