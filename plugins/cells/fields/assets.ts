/*
 * Makes the configuration fields for a cell's lock badge, picture and progress bar, and the map
 * that gives older badge keys their prefix. Each builder returns new fields with their defaults,
 * and a cell's manifest places them where it wants. Conditions refer to a field by its section and
 * key, as in "assets/lock_badge_switch", so these fields belong in the assets section.
 */
import { tvProgressBar } from "@sunvale/config/manifest/cellFields";
import type { ManifestField } from "@sunvale/config/manifest/fieldTypes";
import { color, field, number, toggle, when } from "@sunvale/config/manifest/makeFields";
import { toLabel } from "@sunvale/config/manifest/naming";
import { edges, openGroup, WHITE } from "./looks";

/**
 * Ten names, each followed by its focused form, which makes twenty keys. "static_badge_focused",
 * for example, becomes "content_badge_static_badge_focused" in `BADGE_KEYS`.
 */
const BADGES = [
  ...["static", "program", "feed", "link", "article", "channel", "video"].map(
    (type) => `${type}_badge`,
  ),
  ...[1, 2, 3].map((index) => `custom_badge_${index}`),
].flatMap((name) => [name, `${name}_focused`]);

/** Cell styles that were stored before the badges had a prefix. */
export const BADGE_KEYS = Object.fromEntries(
  [...BADGES, ...[1, 2, 3].map((index) => `content_type_custom_badge_${index}`)].map((name) => [
    name,
    `content_badge_${name}`,
  ]),
);

/**
 * Base of the default lock pictures; the file names are added in `lockBadge`.
 */
const MEDIA = "https://media.sunvale.example/badges";
/**
 * The value is what gets stored, and the text is the label derived from it.
 */
const POSITIONS = ["center", "top_left", "top_right", "bottom_left", "bottom_right"].map(
  (value) => ({ text: toLabel(value), value }),
);

/**
 * Both the default and the placeholder of the data key field, so a cleared field still shows the
 * path that it started with.
 */
const LOCK_DATA_KEY = "extensions.free";

/**
 * The switch stays outside the list that gets the condition; otherwise turning it off would hide
 * the only way to turn it on again. The condition is spread last, so it would replace one that a
 * field in this list already had.
 */
export const lockBadge = () =>
  openGroup("Lock badge", [
    toggle("lock_badge_switch", "enable", false),
    ...[
      field("locked_badge", "uploader", "Locked badge", `${MEDIA}/locked.png`, {
        label_tooltip: "The lock badge will show when the data key is false",
      }),
      field("unlocked_badge", "uploader", "Unlocked badge", `${MEDIA}/unlocked.png`, {
        label_tooltip: "The unlock badge will show when the data key is true",
      }),
      field("lock_badge_position", "select", "Position", "top_left", { options: POSITIONS }),
      field("lock_badge_data_key", "text_input", "Data key", LOCK_DATA_KEY, {
        placeholder: LOCK_DATA_KEY,
        tooltip:
          "The key path that says whether the content is locked: true unlocks it, and no badge shows when the entry lacks the key",
      }),
      number("lock_badge_width", "Width", 60),
      number("lock_badge_height", "Height", 60),
      ...edges("lock_badge", "Margin"),
    ].map((each) => ({ ...each, ...when("assets/lock_badge_switch", true) })),
  ]);

/**
 * "other" is not a ratio: choosing it brings up the field for a custom one, whose condition
 * compares with exactly this text.
 */
const RATIOS = ["1x1", "2x3", "3x2", "3x4", "4x1", "4x3", "8x3", "16x5", "16x9", "other"];

/** What every cell's picture can be told; cells add their own after the overlay. */
export const imageFields = (): ManifestField[] => [
  field("image_key", "text_input", "Image key", "image_base"),
  field("image_aspect_ratio", "select", "Image Ratio", "16x9", {
    options: RATIOS,
    label_tooltip: "Chose the aspect ratio for your images, 16x9 is default",
  }),
  field("image_aspect_ratio_custom", "text_input", "Custom aspect ratio", undefined, {
    placeholder: "16x10",
    label_tooltip: "Enter a custom aspect ratio for the cell image like - '16x10'",
    ...when("assets/image_aspect_ratio", "other"),
  }),
  color("image_placeholder_color", "Placeholder color", "rgba(30, 30, 30, 1)"),
  field("image_placeholder_image", "uploader", "Placeholder image", ""),
  field("image_overlay", "uploader", "Overlay image", ""),
];

/**
 * The bar starts switched off. A cell passes the labels for its positions and, if needed,
 * `useBottomOfCell`; the type of `position` offers no `default`, so the bar starts on top of the
 * image unless an object with that extra key is passed.
 */
export const progressBar = (position: { useBottomOfCell?: boolean; textLabels: string[] }) =>
  tvProgressBar({
    enable: false,
    hideUnwatched: true,
    totalBarColor: "rgba(239, 239, 239, 0.25)",
    totalBarCornerRadius: 0,
    progressBarColor: WHITE,
    progressBarCornerRadius: 0,
    height: 8,
    marginTop: 0,
    marginRight: 0,
    marginBottom: 0,
    marginLeft: 0,
    position: { default: "on_top_of_image", ...position },
  });
