/*
 * Describes the settings of a cell that shows a picture above three lines of text. Small builders
 * make the groups for the picture and the cell, shared ones supply badges, button, progress bar
 * and labels, and `createManifest` puts them into the assets and styles sections. The view tree
 * reads the values back by key, so prefixes such as "image" and "cell" must stay the same in both
 * places.
 */
import { color, field, number } from "@sunvale/config/manifest/makeFields";
import type { ManifestOptions } from "@sunvale/config/manifest/manifest";
import { cellManifest } from "../../../cells/cellManifest";
import { edges, openGroup } from "../../../cells/fields";
import { platformManifest } from "../../../shared/platformManifest";
import { actionButton, badges, lockBadge, pictureFields, progressBar } from "../fields/assets";
import { CLEAR, shadowFields } from "../fields/looks";
import { runtimeLabel, textLabel } from "../fields/texts";

const image = () =>
  openGroup("Image", [
    ...pictureFields(),
    field("image_corner_radius", "number_input", "Corner radius", "0"),
    ...edges("image", "Margin"),
    ...shadowFields("image"),
  ]);

/**
 * Both backgrounds are clear at first, so whatever lies behind the cell shows through until a
 * colour is chosen.
 */
const cell = () =>
  openGroup("Cell", [
    color("cell_background_color", "Background color", CLEAR),
    color("cell_background_color_focused", "Focused background color", CLEAR),
    number("cell_corner_radius", "Corner radius", 0),
    ...edges("cell", "Padding"),
    ...shadowFields("cell"),
  ]);

/**
 * For "ios" this gives "family_ios_font_selector". The view tree passes the same function to its
 * labels, so the keys declared and the keys read cannot drift apart.
 */
export const fontKey = (platform: string) => `family_${platform}_font_selector`;

/**
 * A further label has to be added in three places: the styles, the names offered to the progress
 * bar, and the list in the view tree.
 */
export const createManifest = (device: ManifestOptions) =>
  cellManifest(device, {
    name: "Cell 1 Mobile",
    identifier: "cell_1_mobile",
    description: "Mobile mosaic cell with image above text",
    packageName: "kiteframe-mobile-cell-1",
    targets: ["mobile"],
    assets: {
      fields: [
        badges(),
        lockBadge(44),
        actionButton(),
        image(),
        progressBar({ textLabels: ["text label 1", "text label 2", "text label 3"] }),
      ],
    },
    styles: {
      fields: [
        cell(),
        runtimeLabel(),
        textLabel({ label: "Text label 1", line: "section", margins: [8, 0, 4, 0], fontKey }),
        textLabel({ label: "Text label 2", line: "title", margins: [0, 0, 2, 0], fontKey }),
        textLabel({ label: "Text label 3", line: "summary", margins: [0, 0, 0, 0], fontKey }),
      ],
    },
  });

export const getManifest = platformManifest((platform) => createManifest({ platform }));
