/*
 * Declares the settings of a cell whose texts lie over its image, with their defaults. LABELS is
 * the one list behind both the text groups and the progress bar's positions, so a label added
 * there appears in both. createManifest builds the manifest for a given platform, and getManifest
 * wraps it for callers that name none. The view tree reads the same keys, so a key renamed here
 * must be renamed there too.
 */
import type { ManifestFieldGroup } from "@sunvale/config/manifest/fieldTypes";
import { color, field, number } from "@sunvale/config/manifest/makeFields";
import type { ManifestOptions } from "@sunvale/config/manifest/manifest";
import { cellManifest } from "../../../cells/cellManifest";
import { openGroup, shownWhileOn } from "../../../cells/fields";
import { platformManifest } from "../../../shared/platformManifest";
import {
  actionButton,
  badgesOverImage,
  lockBadgeOverImage,
  pictureFields,
  progressBar,
} from "../fields/assets";
import { CLEAR, shadowFields } from "../fields/looks";
import { runtimeLabel, textLabel } from "../fields/texts";

/** The three bands of text, as the layout tool names them: which labels are on, and their margins above and below. */
const LABELS = [
  { label: "Top text label 1", line: "section", isOn: false, top: 8, bottom: 4 },
  { label: "Top text label 2", line: "title", isOn: false, top: 0, bottom: 2 },
  { label: "Top text label 3", line: "summary", isOn: false, top: 0, bottom: 10 },
  { label: "Center text label 1", line: "section", isOn: false, top: 0, bottom: 4 },
  { label: "center text label 2", line: "title", isOn: true, top: 0, bottom: 2 },
  { label: "center text label 3", line: "summary", isOn: true, top: 0, bottom: 0 },
  { label: "Bottom text label 1", line: "section", isOn: true, top: 8, bottom: 4 },
  { label: "Bottom text label 2", line: "title", isOn: true, top: 0, bottom: 2 },
  { label: "Bottom text label 3", line: "summary", isOn: true, top: 10, bottom: 10 },
] as const;

/** Texts over an image have a margin at its sides. */
const SIDE_MARGIN = 10;

/**
 * Returns a copy of the group with its tooltip and folding set; values already in the group are
 * replaced, and a group is unfolded unless told otherwise.
 */
const withForm = (group: ManifestFieldGroup, tooltip: string, folded = false) => ({
  ...group,
  tooltip,
  folded,
});

/**
 * The two paddings default to the text "0", not to a number, so code that calculates with them has
 * to convert them first. The placeholder key is the one that the view tree reads for the picture.
 */
const image = () =>
  openGroup("Image", [
    ...pictureFields({ placeholderKey: "image_placeholder" }),
    field("image_padding_left", "number_input", "Padding left", "0"),
    field("image_padding_right", "number_input", "Padding right", "0"),
  ]);

/**
 * In the focused colour's key the state stands before "background_color", whereas cell 1 puts it
 * at the end. The top and bottom paddings have fields, but the sides have none; the view tree uses
 * the bottom one for the image's corners as well.
 */
const cell = () =>
  openGroup("Cell", [
    color("cell_background_color", "Background color", CLEAR),
    color("cell_focused_background_color", "Focused background color", CLEAR),
    number("cell_corner_radius", "Corner radius", 0),
    number("cell_padding_top", "Cell padding top", 0),
    number("cell_padding_bottom", "Cell padding bottom", 0),
    number("cell_margin_top", "Cell Margin top", 0),
    number("cell_margin_right", "Cell Margin Right", 0),
    number("cell_margin_left", "Cell Margin Left", 0),
    number("cell_margin_bottom", "Cell Margin Bottom", 0),
    ...shadowFields("cell"),
  ]);

/**
 * Shared with the view tree, so that the key a font is stored under and the key it is read from
 * cannot drift apart: "ios" gives ios_font_selector.
 */
export const fontKey = (platform: string) => `${platform}_font_selector`;

/**
 * Margins go round from the top, so the first label gets 8, 10, 4, 10. Only labels beginning with
 * a capital "Top" start folded; the list spells some others in lower case, which is why the
 * tooltip lowers them all.
 */
const text = ({ label, line, isOn, top, bottom }: (typeof LABELS)[number]) =>
  withForm(
    textLabel({
      label,
      line,
      isOn,
      margins: [top, SIDE_MARGIN, bottom, SIDE_MARGIN],
      fontKey,
    }),
    `Setting for ${label.toLowerCase()}`,
    label.startsWith("Top"),
  );

/**
 * The label names are lowered for the progress bar too, since the list mixes "Center" and "center"
 * and the positions should be spelled alike.
 */
export const createManifest = (device: ManifestOptions) =>
  cellManifest(device, {
    name: "Cell 3 Mobile",
    identifier: "cell_3_mobile",
    description: "Mobile mosaic cell with image behind text",
    packageName: "kiteframe-mobile-cell-3",
    targets: ["mobile"],
    assets: {
      fields: [
        badgesOverImage(),
        lockBadgeOverImage(),
        withForm(actionButton(), "", true),
        withForm(image(), "Settings for content image"),
        progressBar({ textLabels: LABELS.map(({ label }) => label.toLowerCase()) }),
      ],
    },
    styles: {
      fields: [
        withForm(cell(), "Settings for the cell container"),
        withForm(runtimeLabel(undefined, shownWhileOn), "Settings for the runtime label", true),
        ...LABELS.map(text),
      ],
    },
  });

export const getManifest = platformManifest((platform) => createManifest({ platform }));
