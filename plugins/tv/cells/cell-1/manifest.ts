import { color, field, number } from "@sunvale/config/manifest/makeFields";
import { platformManifest } from "../../../shared/platformManifest";
import {
  actionButtons,
  BADGE_KEYS,
  badges,
  cellManifest,
  edges,
  imageFields,
  lockBadge,
  NONE,
  openGroup,
  progressBar,
  runtimeLabel,
  textLabel,
  WHITE,
} from "../manifestFields";

const LABELS = ["text_label_1", "text_label_2", "text_label_3"];

const image = () =>
  openGroup("Image", [
    ...imageFields(),
    number("image_corner_radius", "Corner radius", 8),
    ...edges("image", "Margin"),
    color("image_border_color", "Image Border Color", NONE),
    color("image_focused_border_color", "Focused Image Border Color", WHITE),
    number("image_border_size", "Border Size", 4),
    number("image_border_corner_radius", "Border Corner Radius", 10),
    color("image_indicator_top_color", "Indicator Top Color", NONE),
    color("image_focused_indicator_top_color", "Focused Indicator Top Color", NONE),
    number("image_indicator_top_size", "Indicator Top Size", 0),
    color("image_indicator_bottom_color", "Indicator Bottom Color", NONE),
    color("image_focused_indicator_bottom_color", "Focused Indicator Bottom Color", NONE),
    field("image_indicator_bottom_size", "number_input", "Indicator Bottom Size", "0"),
  ]);

const cell = () =>
  openGroup("Cell", [
    color("cell_background_color", "Background Color", NONE),
    color("cell_focused_background_color", "Focused Background Color", NONE),
    number("cell_corner_radius", "Corner Radius", 0),
    ...edges("cell", "Padding", [], "title"),
    color("cell_border_color", "Cell Border Color", NONE),
    color("cell_focused_border_color", "Cell Focused Border Color", NONE),
    number("cell_border_size", "Border Size", 0),
    number("cell_border_corner_radius", "Border Corner Radius", 0),
    color("cell_indicator_top_color", "Indicator Top Color", NONE),
    color("cell_focused_indicator_top_color", "Focused Indicator Top Color", NONE),
    number("cell_indicator_top_size", "Indicator Top Size", 0),
    color("cell_indicator_bottom_color", "Indicator Bottom Color", NONE),
    color("cell_focused_indicator_bottom_color", "Focused Indicator Bottom Color", NONE),
    number("cell_indicator_bottom_size", "Indicator Bottom Size", 0),
  ]);

export const getManifest = platformManifest((platform) =>
  cellManifest(platform, {
    name: "Cell 1 TV",
    identifier: "cell_1_tv",
    description: "TV dived cell with image above text",
    packageName: "kiteframe-tv-cell-1",
    assets: {
      updated_keys: BADGE_KEYS,
      fields: [
        badges(),
        lockBadge(),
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
  }),
);
