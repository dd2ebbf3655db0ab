import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { isTvOSPlatform } from "@sunvale/host/platform";
import { getCellWidth } from "@sunvale/rendering/cells/cellUtils";
import { compact, image, view } from "@sunvale/rendering/cells/specs";
import { insertButtonsBetweenLabelContainers, TvActionButtons } from "../actionButtons";
import { contentBadge, lockBadge } from "../badges";
import { type CellImage, imageOfCellWidth } from "../cellImage";
import type { CellTreeOptions, CellViewTree } from "../masterCell";
import { ifElseFocused, radius, spacing, withAntialiasing } from "../placement";
import { labelGroup, ON_TOP_OF_IMAGE, ProgressBar, runtimeLabel, textLabel } from "../texts";

/** Where each layer of text lies over the image. */
const LAYERS = [
  { name: "top", style: { justifyContent: "flex-start", top: 0, left: 0 } },
  { name: "center", style: { justifyContent: "center", top: 0, left: 0 } },
  { name: "bottom", style: { justifyContent: "flex-end", bottom: 0 } },
];
const LINES = [1, 2, 3];

function imageContainer(
  { state, values }: CellTreeOptions,
  { width, height, aspectRatio }: CellImage,
) {
  const { value } = values;
  const size = { width, height, aspectRatio, borderRadius: radius(value("image_corner_radius")) };
  const overlay = value("image_overlay");
  return view(
    {
      borderRadius: radius(value("image_border_corner_radius")),
      borderColor: value(ifElseFocused(state, "image_focused_border_color", "image_border_color")),
      borderWidth: value("image_border_size"),
      overflow: "hidden",
    },
    view(
      spacing(values, "margin", "image"),
      image(
        { ...size, backgroundColor: value("image_placeholder_color") },
        {
          data: [
            { propName: "uri", func: "image_src_from_media_item", args: [value("image_key")] },
          ],
          props: {
            resizeMode: "cover",
            placeholderImage: value("image_placeholder_image") ?? undefined,
            applyMaxSize: true,
          },
        },
      ),
      overlay
        ? image(
            { position: "absolute", top: 0, left: 0, ...size },
            { props: { resizeMode: "cover", source: { uri: overlay }, applyMaxSize: true } },
          )
        : null,
      ProgressBar(values, ON_TOP_OF_IMAGE),
    ),
  );
}

function textLayers({ state, values }: CellTreeOptions, cellWidth: number) {
  const { value } = values;
  const layers = LAYERS.map(({ name: layer, style }) => {
    const groups = LINES.map((line) => {
      const name = `${layer}_text_label_${line}`;
      const margin = (side: string) => toNumberWithDefaultZero(value(`${name}_margin_${side}`));
      const label = textLabel(values, name, {
        color: value(name + ifElseFocused(state, "_font_color_focused", "_font_color")),
        backgroundColor: value(
          name + ifElseFocused(state, "_focused_background_color", "_background_color"),
        ),
        maxWidth: cellWidth - margin("left") - margin("right"),
        borderRadius: radius(value(`${name}_corner_radius`)),
        extra: withAntialiasing(),
      });
      return labelGroup(values, name, label);
    });
    const shown = compact(groups);
    if (shown.length === 0) return null;
    return view(
      {
        position: "absolute",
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
  const { state, values, componentStyles } = options;
  const { value, record } = values;
  const borderSize = toNumberWithDefaultZero(value("cell_border_size"));
  const cellWidth = getCellWidth(componentStyles) - 2 * borderSize;
  const flex = isTvOSPlatform() ? 0 : 1;
  const colour = (name: string) => value(`cell_${ifElseFocused(state, "focused_", "")}${name}`);

  const inner = view(
    {
      flex,
      flexDirection: "column",
      borderRadius: radius(value("cell_corner_radius")),
      overflow: "hidden",
      ...spacing(values, "padding", "cell"),
      backgroundColor: colour("background_color"),
    },
    imageContainer(options, imageOfCellWidth(values, cellWidth)),
    ...insertButtonsBetweenLabelContainers(
      record,
      TvActionButtons(values, state),
      textLayers(options, cellWidth),
    ),
    contentBadge(values, state, { grows: true }),
    lockBadge(values, { grows: true }),
    runtimeLabel(values, radius(value("runtime_label_corner_radius")), withAntialiasing()),
  );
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
