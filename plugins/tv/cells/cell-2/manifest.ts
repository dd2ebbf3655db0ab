/*
 * Declares the configurable fields of the television cell that has its image and up to four text
 * labels on the same row. Small functions make the groups, and createManifest sorts them into
 * assets and styles for cellManifest. The image and the cell badge each have a switch, and the
 * other fields of their group are bound to it by its path.
 */
import { tvBadges } from "@sunvale/config/manifest/cellFields";
import { color, field, number, toggle } from "@sunvale/config/manifest/makeFields";
import type { ManifestOptions } from "@sunvale/config/manifest/manifest";
import { cellManifest } from "../../../cells/cellManifest";
import { edges, lockBadge, openGroup, shownWhileOn, whileOn } from "../../../cells/fields";
import { platformManifest } from "../../../shared/platformManifest";
import { BADGE_KEYS, pictureFields, progressBar } from "../fields/assets";
import { actionButtons } from "../fields/buttons";
import { cellEdges, cellGroup, indicators, lookColors, NONE, radius, WHITE } from "../fields/looks";
import { labelKeys, runtimeLabel, textLabel } from "../fields/texts";

/**
 * Feeds the updated keys, the progress bar and the action buttons. The label fields themselves are
 * listed one by one in createManifest, so a further label needs an entry in both places.
 */
const LABELS = ["text_label_1", "text_label_2", "text_label_3", "text_label_4"];

/**
 * The path "assets/image_switch" joins the section and the toggle's key. It has to change if the
 * toggle is renamed or the group moves out of the assets. The switch is on by default.
 */
const image = () =>
  openGroup("Image", [
    toggle("image_switch", "enable", true),
    ...whileOn("assets/image_switch", [
      ...pictureFields(),
      number("image_width", "Width", 352),
      radius("image_corner_radius", "Corner radius", 8),
      ...edges("image", "Margin", [0, 30, 0, 0]),
      ...edges("image", "Padding"),
      color("image_border_color", "Image Border Color", NONE),
      color("image_focused_border_color", "Focused Image Border Color", WHITE),
      number("image_border_size", "Border Size", 4),
      radius("image_border_corner_radius", "Border Corner Radius", 10),
    ]),
  ]);

/**
 * Off by default, with an empty upload for each combination of focused and selected. The uploads
 * are bound with whileOn, the sizes and margins with shownWhileOn, but both depend on the same
 * toggle, so its key appears in two paths.
 */
const cellBadge = () =>
  openGroup("Cell Badge", [
    toggle("cell_badge_switch", "enable", false),
    ...whileOn("assets/cell_badge_switch", [
      field("cell_badge_default", "uploader", "Cell badge - default", ""),
      field("cell_badge_focused", "uploader", "Cell badge - focused", ""),
      field("cell_badge_selected", "uploader", "Cell badge - selected", ""),
      field("cell_badge_focused_selected", "uploader", "Cell badge - focused and selected", ""),
    ]),
    ...shownWhileOn("assets/cell_badge_switch", [
      number("cell_badge_width", "Width", 60),
      number("cell_badge_height", "Height", 60),
      ...edges("cell_badge", "Margin", [0, 0, 0, 30]),
    ]),
  ]);

/**
 * As in the image group, corner radii are made with radius and other sizes with number. All of
 * them start at 0 here, so the cell has neither rounded corners nor a border until it is
 * configured.
 */
const cell = () =>
  cellGroup([
    ...lookColors("cell", 4, "background_color", "Background Color"),
    radius("cell_corner_radius", "Corner Radius", 0),
    ...cellEdges("Padding"),
    ...lookColors("cell", 4, "border_color", "Border Color", "Cell "),
    number("cell_border_size", "Border Size", 0),
    radius("cell_border_corner_radius", "Border Corner Radius", 0),
    ...indicators("cell", 4),
  ]);

/**
 * The details are spread last, so a call can add options or override the ones set here. label(3,
 * false) makes "Text label 3", switched off, with selected states.
 */
const label = (index: number, isOn: boolean, details: object = {}) =>
  textLabel({ label: `Text label ${index}`, isOn, hasSelectedStates: true, ...details });

/**
 * The progress bar gets the label names with spaces. That takes replaceAll, since replace with a
 * text changes the first match only and would turn "text_label_1" into "text label_1". Labels 1
 * and 2 are on by default, 3 and 4 are off.
 */
export const createManifest = (device: ManifestOptions) =>
  cellManifest(device, {
    name: "Cell 2 TV",
    identifier: "cell_2_tv",
    description: "TV dived cell with image and text on the same row",
    packageName: "kiteframe-tv-cell-2",
    targets: ["tv"],
    assets: {
      updated_keys: BADGE_KEYS,
      fields: [
        tvBadges(),
        lockBadge(60),
        image(),
        cellBadge(),
        progressBar({
          useBottomOfCell: true,
          textLabels: LABELS.map((name) => name.replaceAll("_", " ")),
        }),
      ],
    },
    styles: {
      updated_keys: labelKeys(LABELS),
      fields: [
        cell(),
        runtimeLabel({ fontColor: WHITE, hasTextRadius: true }),
        label(1, true, { isTitle: true, margins: [0, 0, 5, 0] }),
        label(2, true, { tvosLetterSpacing: -0.4 }),
        label(3, false),
        label(4, false, { tvosLetterSpacing: -0.4 }),
        ...actionButtons(LABELS),
      ],
    },
  });

/**
 * Passes on the platform alone; a caller that also has a version uses createManifest directly.
 */
export const getManifest = platformManifest((platform) => createManifest({ platform }));
