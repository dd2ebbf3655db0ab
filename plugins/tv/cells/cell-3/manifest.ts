import { color, number } from "@sunvale/config/manifest/makeFields";
import { platformManifest } from "../../../shared/platformManifest";
import {
  actionButtons,
  BADGE_KEYS,
  badges,
  cellGroup,
  cellManifest,
  edges,
  imageFields,
  lockBadge,
  NONE,
  openGroup,
  progressBar,
  radius,
  runtimeLabel,
  textLabel,
  WHITE,
} from "../manifestFields";

const LAYERS = ["Top", "Center", "Bottom"];
const GROUPS = LAYERS.flatMap((layer) => [1, 2, 3].map((index) => `${layer} Text label ${index}`));
const LABELS = GROUPS.map((label) => label.toLowerCase().replaceAll(" ", "_"));

/** The title and the summary stand at the bottom, unless a cell style says otherwise. */
const SHOWN = ["Bottom Text label 1", "Bottom Text label 2"];

const MARGINS = new Map([
  ["Top Text label 1", [20, 20, 5, 20]],
  ["Center Text label 1", [0, 20, 5, 20]],
  ["Bottom Text label 1", [0, 20, 5, 20]],
  ["Bottom Text label 2", [0, 20, 20, 20]],
]);

const image = () =>
  openGroup("Image", [
    ...imageFields(),
    radius("image_corner_radius", "Corner radius", 8, true),
    ...edges("image", "Margin"),
  ]);

const cell = () =>
  cellGroup([
    color("cell_background_color", "Background Color", NONE),
    color("cell_focused_background_color", "Focused Background Color", NONE),
    radius("cell_corner_radius", "Corner Radius", 0, true),
    ...edges("cell", "Padding", [], "title"),
    ...edges("cell", "Margin", [], "title"),
    color("cell_border_color", "Cell Border Color", NONE),
    color("cell_focused_border_color", "Cell focused Border Color", WHITE),
    number("cell_border_size", "Border Size", 4),
    radius("cell_border_corner_radius", "Border Corner Radius", 8, true),
    color("cell_indicator_top_color", "Indicator Top Color", NONE),
    color("cell_focused_indicator_top_color", "Focused Indicator Top Color", NONE),
    number("cell_indicator_top_size", "Indicator Top Size", 0),
    color("cell_indicator_bottom_color", "Indicator Bottom Color", NONE),
    color("cell_focused_indicator_bottom_color", "Focused Indicator Bottom Color", NONE),
    number("cell_indicator_bottom_size", "Indicator Bottom Size", 0),
  ]);

export const getManifest = platformManifest((platform) =>
  cellManifest(platform, {
    name: "Cell 3 TV",
    identifier: "cell_3_tv",
    description: "TV dived cell with text over the image",
    packageName: "kiteframe-tv-cell-3",
    assets: {
      updated_keys: BADGE_KEYS,
      fields: [
        badges(),
        lockBadge(),
        image(),
        progressBar({ textLabels: GROUPS.map((label) => label.toLowerCase()) }),
      ],
    },
    styles: {
      updated_keys: Object.fromEntries(
        LABELS.flatMap((name) => [
          [`${name}_toggle`, `${name}_switch`],
          [`${name}_focused_font_color`, `${name}_font_color_focused`],
        ]),
      ),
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
  }),
);
