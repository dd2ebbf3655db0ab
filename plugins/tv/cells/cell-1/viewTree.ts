/*
 * Builds the element tree of a television cell with an image above its labels. viewTree first
 * works out the width that is left for the content, then nests an outer view with padding, border
 * and background around an inner one with the indicator lines, which holds the image, its badges
 * and the texts. TextContainer makes the labels and has the action buttons inserted among them.
 * The cell's state decides through ifElseFocused which of two keys supplies a colour.
 */
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { isTvOSPlatform } from "@sunvale/host/platform";
import { getCellWidth } from "@sunvale/rendering/cells/cellUtils";
import { compact, view } from "@sunvale/rendering/cells/specs";
import { insideFrame } from "@sunvale/rendering/views/insideFrame";
import { ActionButton } from "../../../cells/actionButton";
import { ContentBadge, LockBadge } from "../../../cells/badges";
import type { CellTreeOptions, CellViewTree } from "../../../cells/masterCell";
import { radius, spacing } from "../../../cells/placement";
import { ON_TOP_OF_IMAGE, ProgressBar } from "../../../cells/progressBar";
import { ifElseFocused } from "../../../cells/states";
import { insertButtonsBetweenLabels } from "../buttonPlace";
import { TvActionButtons } from "../buttonRow";
import { badgeKeys, ImageContainer, imageOfCellWidth } from "../image";
import { RuntimeLabel, TextLabelWithProgressBar } from "../texts";

const LABELS = ["text_label_1", "text_label_2", "text_label_3"];

/**
 * The word "focused" stands in different places: a focused first label reads
 * text_label_1_font_color_focused but text_label_1_focused_background_color. Each suffix is
 * therefore written out in full.
 */
function TextContainer({ state, values }: CellTreeOptions, cellWidth: number) {
  const { value, record } = values;
  const groups = LABELS.map((name) =>
    TextLabelWithProgressBar(values, name, {
      color: value(name + ifElseFocused(state, "_font_color_focused", "_font_color")),
      backgroundColor: value(
        name + ifElseFocused(state, "_focused_background_color", "_background_color"),
      ),
      width: cellWidth,
    }),
  );
  // compact has to run first, because the insertion reads the name of each label and would fail on
  // an empty place.
  return insertButtonsBetweenLabels(record, TvActionButtons(values, state), compact(groups));
}

/** An image above up to three lines of text. */
export const viewTree: CellViewTree = (options) => {
  const { state, values, componentStyles, isRTL } = options;
  const { value } = values;
  const size = (key: string) => toNumberWithDefaultZero(value(key));
  // Each padding is subtracted once for its side, each border twice because it has a left and a
  // right edge. A cell of 400 with paddings of 10 and 10, an image border of 4 and no cell border
  // leaves 400 - 20 - 8 = 372.
  const cellWidth =
    getCellWidth(componentStyles) -
    size("cell_padding_left") -
    size("cell_padding_right") -
    2 * (size("image_border_size") + size("cell_border_size"));
  // On tvOS the outer and inner views take their height from their content instead of stretching,
  // which goes with the different alignment that plugin.ts gives the container there.
  const flex = isTvOSPlatform() ? undefined : 1;
  // Only the colours have a focused form, such as image_focused_indicator_top_color. The line
  // widths are the same in both states, so gaining focus does not shift the layout.
  const indicator = (part: "cell" | "image") => {
    const colour = (side: string) =>
      value(`${part}${ifElseFocused(state, "_focused", "")}_indicator_${side}_color`);
    return {
      borderTopColor: colour("top"),
      borderTopWidth: toNumberWithDefaultZero(value(`${part}_indicator_top_size`)),
      borderBottomColor: colour("bottom"),
      borderBottomWidth: toNumberWithDefaultZero(value(`${part}_indicator_bottom_size`)),
    };
  };
  // The radius is given to both views, and the hidden overflow cuts the content off at the rounded
  // corners. The layer with the image's indicators is positioned absolutely, so it takes no room
  // in the column and the labels follow directly below the image.
  return view(
    {
      ...insideFrame(),
      flex,
      flexDirection: "column",
      borderRadius: radius(value("cell_corner_radius")),
      borderColor: value(ifElseFocused(state, "cell_focused_border_color", "cell_border_color")),
      borderWidth: value("cell_border_size"),
      ...spacing(values, "padding", "cell"),
      backgroundColor: value(
        ifElseFocused(state, "cell_focused_background_color", "cell_background_color"),
      ),
      overflow: "hidden",
    },
    view(
      { flex, borderRadius: radius(value("cell_corner_radius")), ...indicator("cell") },
      ImageContainer(
        values,
        state,
        imageOfCellWidth(values, cellWidth),
        ContentBadge(values, { isRTL, ...badgeKeys(state) }),
        LockBadge(values, { isRTL }),
        ActionButton(values, { isRTL, iconStyle: { height: "100%" } }),
        RuntimeLabel(values),
        ProgressBar(values, ON_TOP_OF_IMAGE),
      ),
      view({
        flex: 1,
        boxSizing: "border-box",
        borderRadius: radius(value("image_corner_radius")),
        ...indicator("image"),
        position: "absolute",
        top: 0,
        right: 0,
        bottom: 0,
        left: 0,
      }),
      ...TextContainer(options, cellWidth),
    ),
  );
};
