/*
 * Declares what can be configured for the television cell that has its image above three text
 * labels, with the defaults. Functions here and shared helpers each make a group of fields, and
 * createManifest sorts the groups into assets and styles for cellManifest. The keys have to agree
 * with those that viewTree.ts reads, such as image_border_size and cell_corner_radius, because
 * only their text connects the two.
 */
import { tvBadges } from "@sunvale/config/manifest/cellFields";
import { color, field, number } from "@sunvale/config/manifest/makeFields";
import type { ManifestOptions } from "@sunvale/config/manifest/manifest";
import { cellManifest } from "../../../cells/cellManifest";
import { edges, lockBadge, openGroup } from "../../../cells/fields";
import { platformManifest } from "../../../shared/platformManifest";
import { BADGE_KEYS, pictureFields, progressBar } from "../fields/assets";
import { actionButtons } from "../fields/buttons";
import { cellEdges, indicators, lookColors, NONE, WHITE } from "../fields/looks";
import { runtimeLabel, textLabel } from "../fields/texts";

/**
 * Used for the updated keys and the action buttons. The progress bar's list and the calls of
 * textLabel are written out separately, so another label has to be added there too.
 */
const LABELS = ["text_label_1", "text_label_2", "text_label_3"];

/**
 * The slice drops the last of the indicator fields, and the number input written out below it
 * supplies the bottom size with the text "0" as its default. This depends on the order in which
 * indicators returns its fields.
 */
const image = () =>
  openGroup("Image", [
    ...pictureFields(),
    number("image_corner_radius", "Corner radius", 8),
    ...edges("image", "Margin"),
    color("image_border_color", "Image Border Color", NONE),
    color("image_focused_border_color", "Focused Image Border Color", WHITE),
    number("image_border_size", "Border Size", 4),
    number("image_border_corner_radius", "Border Corner Radius", 10),
    ...indicators("image", 2).slice(0, -1),
    field("image_indicator_bottom_size", "number_input", "Indicator Bottom Size", "0"),
  ]);

/**
 * Radius and border size start at 0, so the cell has square corners and no border until someone
 * sets them.
 */
const cell = () =>
  openGroup("Cell", [
    ...lookColors("cell", 2, "background_color", "Background Color"),
    number("cell_corner_radius", "Corner Radius", 0),
    ...cellEdges("Padding"),
    ...lookColors("cell", 2, "border_color", "Border Color", "Cell "),
    number("cell_border_size", "Border Size", 0),
    number("cell_border_corner_radius", "Border Corner Radius", 0),
    ...indicators("cell", 2),
  ]);

/**
 * Labels 1 and 2 are on from the start, with the first as the title; label 3 has to be switched
 * on. The updated keys of the styles pair names by label, for example text_label_1_enable with
 * text_label_1_switch.
 */
export const createManifest = (device: ManifestOptions) =>
  cellManifest(device, {
    name: "Cell 1 TV",
    identifier: "cell_1_tv",
    description: "TV dived cell with image above text",
    packageName: "kiteframe-tv-cell-1",
    targets: ["tv"],
    assets: {
      updated_keys: BADGE_KEYS,
      fields: [
        tvBadges(),
        lockBadge(60),
        image(),
        progressBar({ textLabels: ["text label 1", "text label 2", "text label 3"] }),
      ],
    },
    styles: {
      updated_keys: Object.fromEntries(
        LABELS.map((label) => [`${label}_enable`, `${label}_switch`]),
      ),
      fields: [
        cell(),
        runtimeLabel(),
        textLabel({ label: "Text label 1", isOn: true, isTitle: true, margins: [20, 0, 5, 0] }),
        textLabel({ label: "Text label 2", isOn: true }),
        textLabel({ label: "Text label 3", isOn: false }),
        ...actionButtons(LABELS),
      ],
    },
  });

export const getManifest = platformManifest((platform) => createManifest({ platform }));
