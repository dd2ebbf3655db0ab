/*
 * Draws an image across the cell and lays badges, texts and a button over it. viewTree sets up the
 * cell's box and lists its children from back to front. Each label name is made of a band and a
 * line number, so the names have to match the manifest's labels.
 */
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { compact, view } from "@sunvale/rendering/cells/specs";
import { ActionButton } from "../../../cells/actionButton";
import { ContentBadge, LockBadge } from "../../../cells/badges";
import type { CellTreeOptions, CellViewTree } from "../../../cells/masterCell";
import { EntryPicture, OverlayPicture, readAspectRatio } from "../../../cells/pictures";
import { spacing } from "../../../cells/placement";
import { ON_TOP_OF_IMAGE, ProgressBar } from "../../../cells/progressBar";
import { mainImageBorderRadiusOverride, shadow, stateColor } from "../looks";
import { RuntimeSwitch, TextLabelWithProgressBar } from "../texts";
import { fontKey } from "./manifest";

function ImageContainer({ values }: CellTreeOptions) {
  const { value } = values;
  const size = { width: "100%", aspectRatio: readAspectRatio(values) };
  const radius = value("cell_corner_radius");
  // Stored as text or number; a negative padding counts as 0, so the image still touches the
  // bottom of the cell. With a padding of 4, the bottom corners of the container and overlay no
  // longer follow the cell's.
  const bottom = Math.max(0, toNumberWithDefaultZero(value("cell_padding_bottom")));
  const corners = mainImageBorderRadiusOverride(radius, 0, { bottom });
  // The entry's picture gets its corners without the bottom inset, so a bottom padding does not
  // change them; the container around it clips with its own.
  return view(
    {
      overflow: "hidden",
      paddingLeft: value("image_padding_left"),
      paddingRight: value("image_padding_right"),
      ...corners,
    },
    view(
      {},
      EntryPicture(
        values,
        { ...size, ...mainImageBorderRadiusOverride(radius, value("image_corner_radius")) },
        { placeholderImage: value("image_placeholder") },
      ),
      OverlayPicture(value("image_overlay"), { ...size, ...corners }),
    ),
    ProgressBar(values, ON_TOP_OF_IMAGE),
  );
}

/** Where each band of text lies over the image. */
const BANDS = { top: "flex-start", center: "center", bottom: "flex-end" };

function textBands({ values, state }: CellTreeOptions) {
  return Object.entries(BANDS).map(([band, justifyContent]) => {
    // Gives names such as center_text_label_2, the start of that label's keys.
    const labels = [1, 2, 3].map((line) =>
      TextLabelWithProgressBar({ values, state, fontKey }, `${band}_text_label_${line}`),
    );
    // A band with nothing to show is left out, so no empty layer covers the image.
    if (compact(labels).length === 0) return null;
    // Each band fills the whole cell and pushes its lines to the top, middle or bottom. Long texts
    // in two bands can therefore overlap.
    const place = { position: "absolute", top: 0, right: 0, bottom: 0, left: 0 };
    return view({ ...place, justifyContent }, ...labels);
  });
}

/** An image as wide as the cell, with up to nine lines of text over it. */
export const viewTree: CellViewTree = (options) => {
  const { state, values, isRTL } = options;
  const { value } = values;
  // Later children are painted over earlier ones. The button comes last because the text bands
  // before it cover the whole cell and would otherwise lie on top of it.
  return view(
    {
      alignSelf: "stretch",
      borderRadius: value("cell_corner_radius"),
      paddingTop: value("cell_padding_top"),
      paddingBottom: value("cell_padding_bottom"),
      ...spacing(values, "margin", "cell"),
      backgroundColor: stateColor(values, state, "cell", "background_color"),
      ...shadow(values, "cell"),
    },
    ImageContainer(options),
    RuntimeSwitch(values),
    LockBadge(values, { isRTL }),
    ContentBadge(values, { isRTL }),
    ...textBands(options),
    ActionButton(values, { isRTL }),
  );
};
