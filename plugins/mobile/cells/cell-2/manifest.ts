/*
 * Describes the settings of a cell with a picture beside up to four lines of text. Shared field
 * groups are taken over and adapted: some lose their tooltips, and the action's icons change
 * order. Many fields depend on a toggle, which they name by section and key, so a toggle and its
 * path have to change together. Text lines start from one set of defaults and override what
 * differs. `createManifest` assembles the sections and adds the map from older keys to current
 * ones.
 */
import { mobileCellLabel } from "@sunvale/config/manifest/cellLabelFields";
import {
  flattenFields,
  type ManifestField,
  type ManifestFieldGroup,
} from "@sunvale/config/manifest/fieldTypes";
import { color, field, number, toggle } from "@sunvale/config/manifest/makeFields";
import type { ManifestOptions } from "@sunvale/config/manifest/manifest";
import { isDefined, toLabel } from "@sunvale/config/manifest/naming";
import { cellManifest } from "../../../cells/cellManifest";
import { edges, openGroup, plainGroup, shownWhileOn, whileOn } from "../../../cells/fields";
import { ARROW_ICON } from "../../../cells/icons";
import { platformManifest } from "../../../shared/platformManifest";
import { actionButton, badges, lockBadge, pictureFields, progressBar } from "../fields/assets";
import { CLEAR, shadowFields } from "../fields/looks";
import { runtimeLabel } from "../fields/texts";

/** This cell explains neither its picture nor its button. */
const unexplained = (fields: ManifestField[]) =>
  fields.map(({ label_tooltip, ...field }): ManifestField => field);

/** The icon of an action that is not chosen comes first here. */
function action() {
  const group = actionButton("cell_right");
  // This goes by position: the first four fields of the flattened group must be the toggle, the
  // identifier, the selected icon and the unselected icon. If the shared group changes its order,
  // the exchange below moves the wrong fields.
  const [toggle, identifier, selected, unselected, ...rest] = flattenFields(group.fields);
  // A group with fewer than four fields leaves undefined entries here, which the filter drops.
  const fields = [toggle, identifier, unselected, selected, ...rest].filter(isDefined);
  // The copy keeps the group's other members but holds a flat list of fields, so groups nested
  // inside it are dissolved.
  return { ...group, fields: unexplained(fields) };
}

/**
 * The path starts with "assets" because the group is placed in that section. The overlay's key is
 * named explicitly, whereas cell 1 takes the default of the shared fields.
 */
const image = () =>
  openGroup("Image", [
    toggle("image_switch", "enable", true),
    ...shownWhileOn("assets/image_switch", [
      ...unexplained(pictureFields({ overlayKey: "image_overlay_image" })),
      field("image_width", "number_input", "Width", "142"),
      number("image_corner_radius", "Corner radius", 0),
      ...edges("image", "Margin", [0, 16, 0, 0]),
      ...shadowFields("image", "Android Elevation"),
    ]),
  ]);

const CELL_BADGE_ON = "assets/cell_badge_switch";

/**
 * The two kinds of condition alternate so that the fields keep their order: icons, then sizes,
 * then margins. Merging the two runs of `whileOn` would move the margins ahead of the sizes.
 */
const cellBadge = () =>
  plainGroup("Cell Badging", [
    toggle("cell_badge_switch", "enable", true),
    ...whileOn(CELL_BADGE_ON, [
      field("cell_badge", "uploader", "Cell badge", ARROW_ICON),
      field("selected_cell_badge", "uploader", "Selected cell badge", ""),
    ]),
    ...shownWhileOn(CELL_BADGE_ON, [
      number("cell_badge_width", "Width", 24),
      number("cell_badge_height", "Height", 24),
    ]),
    ...whileOn(CELL_BADGE_ON, [
      number("cell_badge_margin_left", "Margin left", 16),
      number("cell_badge_margin_right", "Margin right", 0),
    ]),
  ]);

/**
 * The empty suffix stands for the cell at rest. "cell_background_color" gives that key itself and
 * then the same key ending in "_focused", "_selected" and "_focused_selected", all clear by
 * default.
 */
const stateColors = (key: string) =>
  ["", "_focused", "_selected", "_focused_selected"].map((state) =>
    color(`${key}${state}`, toLabel(`${key}${state}`), CLEAR),
  );

/**
 * Padding and margin share the prefix "cell" and differ in the second argument. Cell 1 offers
 * padding alone.
 */
const cell = () =>
  openGroup("Cell", [
    ...stateColors("cell_background_color"),
    number("cell_corner_radius", "Corner radius", 0),
    ...edges("cell", "Padding"),
    ...edges("cell", "Margin"),
    ...shadowFields("cell"),
  ]);

function border(side: "top" | "bottom"): ManifestFieldGroup {
  // For "top" the toggle is "cell_border_top_switch", and its path starts with "styles", where
  // both borders are placed. The colours become "cell_border_top_color" and its three variants for
  // the other states.
  const prefix = `cell_border_${side}`;
  const group = openGroup(`Cell ${toLabel(side)} Border`, [
    toggle(`${prefix}_switch`, "enable", false),
    ...shownWhileOn(`styles/${prefix}_switch`, [
      ...stateColors(`${prefix}_color`),
      number(`${prefix}_thickness`, "Thickness", 0),
      ...edges(prefix, "Margin"),
    ]),
  ]);
  // The mark is added to a copy of the group, as it is for the running time in the manifest below.
  return { ...group, folded: true };
}

/**
 * The metric is the outer loop and the platform the inner one, so the six fields come in pairs:
 * "ios_runtime_font_size", "android_runtime_font_size", then both line heights and both spacings.
 * The key "ios_runtime_font_size" is also the target of an older key in the map below, so the
 * pattern must not change alone.
 */
const runtimeMetrics = Object.entries({
  font_size: 10,
  line_height: 14,
  letter_spacing: 0,
}).flatMap(([name, size]) =>
  ["ios", "android"].map((platform) =>
    number(`${platform}_runtime_${name}`, toLabel(`${platform}_${name}`), size),
  ),
);

const SOFT_WHITE = "rgba(255, 255, 255, 0.65)";

/**
 * The complete set of defaults for one line of text. The other lines spread it, so a change here
 * reaches each of them unless it overrides that value.
 */
const PLAIN_LINE = {
  enable: true,
  dataKey: "summary",
  customDataKey: null,
  fontColor: SOFT_WHITE,
  fontColorFocused: SOFT_WHITE,
  fontColorSelected: SOFT_WHITE,
  fontColorFocusedSelected: SOFT_WHITE,
  iosFontFamily: "SFProText-Medium",
  iosFontSize: 13,
  iosLineHeight: 16,
  iosLetterSpacing: -0.4,
  androidFontFamily: "Roboto-Medium",
  androidFontSize: 13,
  androidLineHeight: 16,
  androidLetterSpacing: 0,
  textAlignment: "left",
  textTransform: "default",
  numberOfLines: 1,
  marginTop: 0,
  marginRight: 0,
  marginBottom: 0,
  marginLeft: 0,
  paddingTop: 0,
  paddingRight: 0,
  paddingBottom: 0,
  paddingLeft: 0,
  backgroundColor: CLEAR,
  selectedBackgroundColor: CLEAR,
  focusedBackgroundColor: CLEAR,
  focusedSelectedBackgroundColor: CLEAR,
  cornerRadius: 0,
};

const WHITE = "rgba(255, 255, 255, 1)";

/**
 * Overrides must follow the spread to take effect. What is not named stays as in the plain line,
 * such as the iOS letter spacing of -0.4 and the limit of one line.
 */
const TITLE = {
  ...PLAIN_LINE,
  dataKey: "title",
  fontColor: WHITE,
  fontColorFocused: WHITE,
  fontColorSelected: WHITE,
  fontColorFocusedSelected: WHITE,
  iosFontFamily: "SFProText-semibold",
  iosFontSize: 15,
  iosLineHeight: 20,
  androidFontFamily: "Roboto-bold",
  androidFontSize: 15,
  androidLineHeight: 20,
  marginBottom: 2,
};

/**
 * These names feed the key map and, with spaces for underscores, the choices of the progress bar.
 * In the map "text_label_1" turns "text_label_1_font_size" into "text_label_1_ios_font_size". Six
 * entries for each of four names and one for the running time make 25. A new name also needs its
 * own label group in the styles.
 */
export const LABELS = ["text_label_1", "text_label_2", "text_label_3", "text_label_4"];

/** Keys from before each platform had its own sizes: they become the keys for iOS. */
const UPDATED_KEYS = {
  runtime_font_size: "ios_runtime_font_size",
  ...Object.fromEntries(
    LABELS.flatMap((name) => [
      [`${name}_family_ios_font_selector`, `${name}_ios_font_family`],
      [`${name}_font_size`, `${name}_ios_font_size`],
      [`${name}_line_height`, `${name}_ios_line_height`],
      [`ios_${name}_letter_spacing`, `${name}_ios_letter_spacing`],
      [`${name}_family_android_font_selector`, `${name}_android_font_family`],
      [`android_${name}_letter_spacing`, `${name}_android_letter_spacing`],
    ]),
  ),
};

/**
 * Labels 3 and 4 repeat the plain line but start switched off, so a new cell shows a title and one
 * line below it. Both borders start switched off as well.
 */
export const createManifest = (device: ManifestOptions) =>
  cellManifest(device, {
    name: "Cell 2 Mobile",
    identifier: "cell_2_mobile",
    description: "Mobile mosaic cell with image alongside text",
    packageName: "kiteframe-mobile-cell-2",
    targets: ["mobile"],
    assets: {
      fields: [
        badges(),
        lockBadge("44"),
        action(),
        image(),
        cellBadge(),
        progressBar({
          useBottomOfCell: true,
          textLabels: LABELS.map((name) => name.replaceAll("_", " ")),
        }),
      ],
    },
    styles: {
      updated_keys: UPDATED_KEYS,
      fields: [
        cell(),
        border("top"),
        border("bottom"),
        { ...runtimeLabel(runtimeMetrics), folded: true },
        mobileCellLabel("Text Label 1", "", TITLE, false),
        mobileCellLabel("Text Label 2", "", PLAIN_LINE, false),
        mobileCellLabel("Text Label 3", "", { ...PLAIN_LINE, enable: false }),
        mobileCellLabel("Text Label 4", "", { ...PLAIN_LINE, enable: false }),
      ],
    },
  });

/**
 * Passes on the platform alone; a caller that has a version to set uses `createManifest` directly.
 */
export const getManifest = platformManifest((platform) => createManifest({ platform }));
