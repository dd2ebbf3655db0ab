import { fieldsGroup } from "@sunvale/config/manifest/fields";
import type { ManifestField, ManifestFieldGroup } from "@sunvale/config/manifest/fieldTypes";
import { color, field, toggle, when } from "@sunvale/config/manifest/makeFields";
import { toLabel } from "@sunvale/config/manifest/naming";
import { LOCKED_ICON, UNLOCKED_ICON } from "./icons";

/** A group without a help text. */
export const plainGroup = (label: string, fields: ManifestField[]): ManifestFieldGroup => ({
  group: true,
  label,
  folded: false,
  fields,
});

export const openGroup = (label: string, fields: ManifestField[]): ManifestFieldGroup =>
  fieldsGroup(label, "", fields, false);

const SIDES = ["top", "right", "bottom", "left"];

/** A margin or a padding: "<prefix>_margin_top", and so on. */
export const edges = (
  prefix: string,
  name: "Margin" | "Padding",
  values: readonly unknown[] = [0, 0, 0, 0],
): ManifestField[] =>
  SIDES.map((side, index) =>
    field(
      `${prefix}_${name.toLowerCase()}_${side}`,
      "number_input",
      `${name} ${side}`,
      values[index] ?? null,
    ),
  );

/** Shown only while a switch is on; fields that have a condition already keep it. */
export const whileOn = (key: string, fields: ManifestField[]): ManifestField[] =>
  fields.map((each) => (each.conditional_fields ? each : { ...each, ...when(key, true) }));

/** The same for fields that the layout tool does not mark as conditional. */
export const shownWhileOn = (key: string, fields: ManifestField[]): ManifestField[] =>
  fields.map((each) => ({
    conditional_fields: [{ key, condition_value: true }],
    ...each,
  }));

export const POSITIONS = ["center", "top_left", "top_right", "bottom_left", "bottom_right"].map(
  (value) => ({ text: toLabel(value), value }),
);

export const LOCK_DATA_KEY = "extensions.free";

/** The parts of the badge that tells whether an entry is free; cells differ in their order. */
export const LOCK_BADGE = {
  toggle: toggle("lock_badge_switch", "enable", false),
  pictures: [
    field("locked_badge", "uploader", "Locked badge", LOCKED_ICON, {
      label_tooltip: "The lock badge will show when the data key is false",
    }),
    field("unlocked_badge", "uploader", "Unlocked badge", UNLOCKED_ICON, {
      label_tooltip: "The unlock badge will show when the data key is true",
    }),
    field("lock_badge_position", "select", "Badge position", "top_left", { options: POSITIONS }),
  ],
  dataKey: field("lock_badge_data_key", "text_input", "Lock badge data key", LOCK_DATA_KEY, {
    placeholder: LOCK_DATA_KEY,
    label_tooltip:
      "The key path that says whether the content is locked: true unlocks it, and no badge shows when the entry lacks the key",
  }),
};

/** The size and the margins of what lies on an image. */
export const placeFields = (prefix: string, size: unknown): ManifestField[] => [
  field(`${prefix}_width`, "number_input", "Width", size),
  field(`${prefix}_height`, "number_input", "Height", size),
  ...edges(prefix, "Margin"),
];

export const lockBadge = (size: number) =>
  openGroup("Lock badge", [
    LOCK_BADGE.toggle,
    ...whileOn("assets/lock_badge_switch", [
      ...LOCK_BADGE.pictures,
      LOCK_BADGE.dataKey,
      ...placeFields("lock_badge", size),
    ]),
  ]);

interface PictureForm {
  ratios: string[];
  placeholderColor: string;
  /** The keys for the pictures behind and over the entry's own, which differ between cells. */
  placeholderKey?: string;
  overlayKey?: string;
}

/** The fields of the picture that all cells have; cells add their own after the overlay. */
export const imageFields = ({
  ratios,
  placeholderColor,
  placeholderKey = "image_placeholder_image",
  overlayKey = "image_overlay",
}: PictureForm): ManifestField[] => [
  field("image_key", "text_input", "Image key", "image_base"),
  field("image_aspect_ratio", "select", "Image Ratio", "16x9", {
    options: [...ratios, "other"].map((value) => ({ text: value, value })),
    label_tooltip: "Chose the aspect ratio for your images, 16x9 is default",
  }),
  field("image_aspect_ratio_custom", "text_input", "Custom aspect ratio", undefined, {
    placeholder: "16x10",
    label_tooltip: "Enter a custom aspect ratio for the cell image like - '16x10'",
    conditional_fields: [{ key: "assets/image_aspect_ratio", condition_value: "other" }],
  }),
  color("image_placeholder_color", "Placeholder color", placeholderColor),
  field(placeholderKey, "uploader", "Placeholder image", ""),
  field(overlayKey, "uploader", "Overlay image", ""),
];
