/*
 * Describes the settings of a cell whose text lies over its picture, with their defaults. The nine
 * labels are generated from three layers of three lines, and the same list feeds the label fields,
 * the progress bar positions and the button positions. Their keys must match the ones that the
 * view tree puts together from layer and line, otherwise a setting would be stored but not found.
 */
import { tvBadges } from "@sunvale/config/manifest/cellFields";
import { color, number } from "@sunvale/config/manifest/makeFields";
import type { ManifestOptions } from "@sunvale/config/manifest/manifest";
import { cellManifest } from "../../../cells/cellManifest";
import { edges, lockBadge, openGroup } from "../../../cells/fields";
import { platformManifest } from "../../../shared/platformManifest";
import { BADGE_KEYS, pictureFields, progressBar } from "../fields/assets";
import { actionButtons } from "../fields/buttons";
import { cellEdges, cellGroup, indicators, lookColors, NONE, radius, WHITE } from "../fields/looks";
import { labelKeys, runtimeLabel, textLabel } from "../fields/texts";

const LAYERS = ["Top", "Center", "Bottom"];
/**
 * Layer by layer, then line by line, from "Top Text label 1" to "Bottom Text label 3".
 */
const GROUPS = LAYERS.flatMap((layer) => [1, 2, 3].map((index) => `${layer} Text label ${index}`));
/**
 * The key form of the names: "Top Text label 1" becomes "top_text_label_1".
 */
const LABELS = GROUPS.map((label) => label.toLowerCase().replaceAll(" ", "_"));

/** The labels that are on by default: the title and the summary at the bottom. */
const SHOWN = ["Bottom Text label 1", "Bottom Text label 2"];

/**
 * Looked up by the exact group name. Labels that are missing here fall back to [0, 20, 0, 20]
 * below.
 */
const MARGINS = new Map([
  ["Top Text label 1", [20, 20, 5, 20]],
  ["Center Text label 1", [0, 20, 5, 20]],
  ["Bottom Text label 1", [0, 20, 5, 20]],
  ["Bottom Text label 2", [0, 20, 20, 20]],
]);

const image = () =>
  openGroup("Image", [
    ...pictureFields(),
    radius("image_corner_radius", "Corner radius", 8),
    ...edges("image", "Margin"),
  ]);

/**
 * Border colours exist for the plain and the focused cell only, so a selected cell has none of its
 * own. The border of 4 on each side is why a cell 400 wide holds a picture of 392.
 */
const cell = () =>
  cellGroup([
    ...lookColors("cell", 2, "background_color", "Background Color"),
    radius("cell_corner_radius", "Corner Radius", 0),
    ...cellEdges("Padding"),
    ...cellEdges("Margin"),
    color("cell_border_color", "Cell Border Color", NONE),
    color("cell_focused_border_color", "Cell focused Border Color", WHITE),
    number("cell_border_size", "Border Size", 4),
    radius("cell_border_corner_radius", "Border Corner Radius", 8),
    ...indicators("cell", 2),
  ]);

/**
 * Takes the device as an argument, so one description serves each platform. The updated_keys let
 * settings stored under older names still be found, so entries should not be dropped from them
 * while such settings exist.
 */
export const createManifest = (device: ManifestOptions) =>
  cellManifest(device, {
    name: "Cell 3 TV",
    identifier: "cell_3_tv",
    description: "TV dived cell with text over the image",
    packageName: "kiteframe-tv-cell-3",
    targets: ["tv"],
    assets: {
      updated_keys: BADGE_KEYS,
      fields: [
        tvBadges(),
        lockBadge(60),
        image(),
        progressBar({ textLabels: GROUPS.map((label) => label.toLowerCase()) }),
      ],
    },
    styles: {
      updated_keys: labelKeys(LABELS),
      fields: [
        cell(),
        runtimeLabel({ hasTextRadius: true }),
        ...GROUPS.map((label) =>
          textLabel({
            label,
            isOn: SHOWN.includes(label),
            isTitle: label.endsWith("1"),
            margins: MARGINS.get(label) ?? [0, 20, 0, 20],
          }),
        ),
        ...actionButtons(LABELS, true),
      ],
    },
  });

export const getManifest = platformManifest((platform) => createManifest({ platform }));
