/*
 * Draws a picture across the cell and lays text over it in three layers: top, center and bottom.
 * The cell's width is first reduced by its border, then by its padding for the picture alone,
 * while the text layers get the width without that second step. Layers and badges come after the
 * picture among the children, which is what puts them in front of it. Only focus changes the
 * colours here.
 */
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { isTvOSPlatform } from "@sunvale/host/platform";
import { getCellWidth } from "@sunvale/rendering/cells/cellUtils";
import { compact, view } from "@sunvale/rendering/cells/specs";
import { ContentBadge, LockBadge } from "../../../cells/badges";
import type { CellTreeOptions, CellViewTree } from "../../../cells/masterCell";
import { radius, spacing } from "../../../cells/placement";
import { ON_TOP_OF_IMAGE, ProgressBar } from "../../../cells/progressBar";
import { ifElseFocused } from "../../../cells/states";
import { insertButtonsBetweenLabelContainers } from "../buttonPlace";
import { TvActionButtons } from "../buttonRow";
import { badgeKeys, ImageContainer, imageOfCellWidth } from "../image";
import { RuntimeLabel, TextLabelWithProgressBar, withAntialiasing } from "../texts";

/** Where each layer of text lies over the image. */
const LAYERS = [
  { name: "top", style: { justifyContent: "flex-start", top: 0 } },
  { name: "center", style: { justifyContent: "center", top: 0 } },
  { name: "bottom", style: { justifyContent: "flex-end", bottom: 0 } },
];
/**
 * Together with the layer names these give the label keys of the manifest, such as
 * "bottom_text_label_2".
 */
const LINES = [1, 2, 3];

/**
 * Builds one absolutely placed box for each layer that has something to show. The labels get the
 * width inside the cell border without subtracting the cell padding, because that padding does not
 * move absolutely placed boxes.
 */
function textLayers({ state, values }: CellTreeOptions, cellWidth: number) {
  const { value } = values;
  const layers = LAYERS.map(({ name: layer, style }) => {
    const groups = LINES.map((line) => {
      const name = `${layer}_text_label_${line}`;
      return TextLabelWithProgressBar(values, name, {
        color: value(name + ifElseFocused(state, "_font_color_focused", "_font_color")),
        backgroundColor: value(
          name + ifElseFocused(state, "_focused_background_color", "_background_color"),
        ),
        width: cellWidth,
        extra: withAntialiasing(),
      });
    });
    const shown = compact(groups);
    // An empty layer would still cover the whole picture, so it becomes null and is removed by the
    // compact at the end.
    if (shown.length === 0) return null;
    return view(
      {
        position: "absolute",
        left: 0,
        width: "100%",
        height: "100%",
        flex: 1,
        flexDirection: "column",
        ...style,
      },
      ...shown,
    );
  });
  return compact(layers);
}

/** An image as large as the cell, with up to nine lines of text over it. */
export const viewTree: CellViewTree = (options) => {
  const { state, values, componentStyles, isRTL } = options;
  const { value, record } = values;
  const size = (key: string) => toNumberWithDefaultZero(value(key));
  const borderSize = size("cell_border_size");
  // The border takes room on both sides: 400 with a border of 4 leaves 392.
  const cellWidth = getCellWidth(componentStyles) - 2 * borderSize;
  const flex = isTvOSPlatform() ? undefined : 1;
  // Gives "cell_focused_border_color" for a focused cell and "cell_border_color" for one that is
  // not.
  const colour = (name: string) => value(`cell_${ifElseFocused(state, "focused_", "")}${name}`);

  // The picture also loses the cell padding: at a cell width of 360 with paddings of 16 and 24 it
  // is given 360 - 8 - 40 = 312. The order of the children matters, as later ones are painted over
  // earlier ones.
  const inner = view(
    {
      flex,
      flexDirection: "column",
      borderRadius: radius(value("cell_corner_radius")),
      overflow: "hidden",
      ...spacing(values, "padding", "cell"),
      backgroundColor: colour("background_color"),
    },
    ImageContainer(
      values,
      state,
      imageOfCellWidth(values, cellWidth - size("cell_padding_left") - size("cell_padding_right")),
      ProgressBar(values, ON_TOP_OF_IMAGE),
    ),
    ...insertButtonsBetweenLabelContainers(
      record,
      TvActionButtons(values, state),
      textLayers(options, cellWidth),
    ),
    ContentBadge(values, { isRTL, ...badgeKeys(state) }),
    LockBadge(values, { isRTL }),
    RuntimeLabel(values, withAntialiasing()),
  );
  // The bordered view inside gets the border added back to its width, 392 + 8 = 400, because a
  // width includes the border in this layout. Using cellWidth there would take the border off
  // twice.
  return view(
    {
      flex: 1,
      width: cellWidth,
      borderRadius: radius(value("cell_corner_radius")),
      borderTopColor: colour("indicator_top_color"),
      borderTopWidth: value("cell_indicator_top_size"),
      borderBottomColor: colour("indicator_bottom_color"),
      borderBottomWidth: value("cell_indicator_bottom_size"),
    },
    view(
      {
        flex,
        flexDirection: "column",
        width: cellWidth + 2 * borderSize,
        borderRadius: radius(value("cell_border_corner_radius")),
        borderColor: colour("border_color"),
        borderWidth: borderSize,
        overflow: "hidden",
      },
      inner,
    ),
  );
};
