/*
 * Turns a cell's values into a tree of views: an outer box with the picture's container first and
 * the text labels after it. The container stacks the picture, its overlay, the badges, the button,
 * the running time and a progress bar. The cell's state reaches the background and the labels,
 * while the container reads just the values and the reading direction.
 */
import { view } from "@sunvale/rendering/cells/specs";
import { ActionButton } from "../../../cells/actionButton";
import { ContentBadge, LockBadge } from "../../../cells/badges";
import type { CellValues } from "../../../cells/cellValues";
import type { CellTreeOptions, CellViewTree } from "../../../cells/masterCell";
import { EntryPicture, OverlayPicture, readAspectRatio } from "../../../cells/pictures";
import { spacing } from "../../../cells/placement";
import { ON_TOP_OF_IMAGE, ProgressBar } from "../../../cells/progressBar";
import { imageInsets, mainImageBorderRadiusOverride, shadow, stateColor } from "../looks";
import { RuntimeSwitch, TextLabelWithProgressBar } from "../texts";
import { fontKey } from "./manifest";

/**
 * The order here is the order on the screen, from top to bottom.
 */
const LABELS = ["text_label_1", "text_label_2", "text_label_3"];

/** The running time, at the bottom right in every language: "right" is the side where reading ends. */
function Runtime(values: CellValues, isRTL: boolean) {
  const box = RuntimeSwitch(values);
  if (!box || !isRTL) return box;
  // Right and left change places in a right-to-left layout, so `left` is what puts the box at the
  // right there. A style of `right: 8, marginRight: 4` becomes `left: 8, marginLeft: 4`. The old
  // keys are taken out, since a box held at both sides could be stretched.
  const { right, marginRight, ...style } = box.style ?? {};
  return { ...box, style: { ...style, left: right, marginLeft: marginRight } };
}

function ImageContainer({ values, isRTL }: CellTreeOptions) {
  const { value } = values;
  // The height follows from the width and the ratio. Picture and overlay share this size, so one
  // covers the other exactly.
  const size = { width: "100%", aspectRatio: readAspectRatio(values) };
  // The cell's radius comes first, then the image's. `as const` makes the pair a tuple, which
  // TypeScript requires to spread it into fixed parameters.
  const radii = [value("cell_corner_radius"), value("image_corner_radius")] as const;
  // Later children are drawn over earlier ones: the picture must stay first, and the badges,
  // button, time and bar after the overlay. Hiding the overflow cuts them all to the rounded
  // corners.
  return view(
    {
      overflow: "hidden",
      ...spacing(values, "margin", "image"),
      ...shadow(values, "image"),
      borderRadius: value("image_corner_radius"),
    },
    EntryPicture(values, {
      ...size,
      ...mainImageBorderRadiusOverride(...radii, imageInsets(values)),
    }),
    OverlayPicture(value("image_overlay"), {
      ...size,
      ...mainImageBorderRadiusOverride(...radii),
    }),
    ContentBadge(values, { isRTL }),
    LockBadge(values, { isRTL }),
    ActionButton(values, { isRTL }),
    Runtime(values, isRTL),
    ProgressBar(values, ON_TOP_OF_IMAGE),
  );
}

/** An image as wide as the cell, and up to three lines of text below it. */
export const viewTree: CellViewTree = (options) => {
  const { state, values } = options;
  // Stretching gives the box the width of its parent, which the picture's width of 100% then
  // builds on.
  return view(
    {
      alignSelf: "stretch",
      borderRadius: values.value("cell_corner_radius"),
      ...spacing(values, "padding", "cell"),
      backgroundColor: stateColor(values, state, "cell", "background_color"),
      ...shadow(values, "cell"),
    },
    ImageContainer(options),
    ...LABELS.map((name) => TextLabelWithProgressBar({ values, state, fontKey }, name)),
  );
};
