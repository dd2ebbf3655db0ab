/*
 * Declares the fields with which the mobile overlay can be configured, along with their defaults.
 * Small builders make the repeated ones: pictures, ring colours, and a group of font fields for
 * each text. Many keys are put together from words, and the mobile views put the same keys
 * together when they read the configuration. A change of wording here therefore has to be matched
 * there, or the views find no value.
 */
import { fieldsGroup } from "@sunvale/config/manifest/fields";
import type { ManifestField } from "@sunvale/config/manifest/fieldTypes";
import { color, field, number, toggle, when } from "@sunvale/config/manifest/makeFields";
import { capitalize, toSnakeCase } from "@sunvale/config/manifest/naming";
import { fontKey } from "@sunvale/config/manifest/textFields";
import { CLOSE_ICON, MINIMIZE_ICON, SKIP_ICON, THUMBNAIL_SHADE } from "./icons";

const WHITE = "rgba(255, 255, 255, 1)";
const PALE = "rgba(255, 255, 255, 0.65)";
const FAINT = "rgba(255, 255, 255, 0.35)";

const picture = (key: string, label: string, value: string, tooltip: string) =>
  field(key, "uploader", label, value, { tooltip });

/** The fields of the ring and its icon, which are different in a docked film. */
function ring(place: string, label: string): ManifestField[] {
  // For the place "inline_and_fullplayer" the name "progress" gives
  // circular_progress_color_for_inline_and_fullplayer, the key that PlayNextCard reads. The label
  // is shown to people and may differ from the place.
  const part = (name: string, value: string) =>
    color(
      `circular_${name}_color_for_${place}`,
      `Circular ${capitalize(name)} Color(${label})`,
      value,
      {
        tooltip: `color for ${name} cirlular line(${place.replaceAll("_", " ")})`,
      },
    );
  return [part("progress", WHITE), part("total", FAINT)];
}

/**
 * The 40 pixels in the tooltip agree with the size at which PlayNextCard draws the icon.
 */
const skipIcon = (place: string, label: string) =>
  picture(
    `skip_button_asset_for_${place}`,
    `Skip Button asset(${label})`,
    SKIP_ICON,
    `Asset presented to skip to next item. Size is 40x40px(${label})`,
  );

interface TextGroup {
  /**
   * "Mobile Inline Content Title Text" becomes the prefix mobile_inline_content_title_text, which
   * must equal the prefix given to OrvoText.
   */
  label: string;
  /** The words from which the keys of a text's fields are built. */
  text: string;
  tooltip: string;
  /**
   * Describes the switch alone, whereas the tooltip above goes into the description of the whole
   * group.
   */
  switchTooltip: string;
  /**
   * Spread after the common font values in textGroup, so it wins: the countdown's title sets its
   * iOS letter spacing to -0.4 in place of 0.
   */
  defaults: Record<string, unknown>;
}

function textGroup({ label, text, tooltip, switchTooltip, defaults }: TextGroup) {
  // OrvoText looks for this same "_enable" suffix and draws the text only if the value is truthy.
  // The key is also the condition of the font fields, which apply while the switch is on.
  const key = `${toSnakeCase(text)}_enable`;
  return fieldsGroup(label, `This section allows you to configure the ${tooltip}`, [
    toggle(key, `Enable ${label}`, true, {
      tooltip: `Select this option to show a ${switchTooltip}`,
    }),
    ...fontKey(
      text,
      { letterSpacingiOS: 0, letterSpacingAndroid: 0, textTransform: "default", ...defaults },
      when(key, true),
    ),
  ]);
}

const SMALL = { fontSize: 13, lineHeight: 16 };
const LARGE = { fontSize: 14, lineHeight: 18 };

/**
 * The device and mode, in lower case, match the names of the sizes in sizes.ts, such as
 * "mobile_full". A new size there needs a row here, or its titles have no fields. Only the inline
 * phone player uses the small type.
 */
const PLACES = [
  ["Mobile", "Inline", SMALL],
  ["Mobile", "Full", LARGE],
  ["Tablet", "Inline", LARGE],
  ["Tablet", "Full", LARGE],
] as const;

/**
 * Makes one group for each place, so a call adds four. The look is spread after the size and could
 * override it.
 */
const contentTexts = (kind: string, look: Record<string, unknown>) =>
  PLACES.map(([device, mode, size]) => {
    // The mode appears in brackets in labels and tooltips, but as a plain word in the text from
    // which the keys are built.
    const player = `(${mode.toLowerCase()} player)`;
    const what = `content ${kind.toLowerCase()}`;
    return textGroup({
      label: `${device} Content ${kind} Text${player}`,
      text: `${device} ${mode} Content ${kind} Text`,
      tooltip: `${what} text for ${device.toLowerCase()}${player}`,
      switchTooltip: `${what} for ${device.toLowerCase()}${player}`,
      defaults: {
        fontFamilyiOS: "SFProText-Medium",
        fontFamilyAndroid: "Roboto-Medium",
        ...size,
        ...look,
      },
    });
  });

/**
 * The duration's default of 15 is repeated in configuration.ts, which falls back on it when the
 * field is missing or is no number. Keys must stay unique across the whole list, including those
 * inside groups, since the configuration is one flat record.
 */
export const MOBILE_FIELDS = [
  number("overlay_duration", "Overlay Duration", 15, {
    tooltip: "Duration of overlay (in seconds)",
  }),
  toggle("disable_overlay_gradient", "Disable overlay gradient", false, {
    tooltip: "if toggled on, the gradient overlay will not be presented",
  }),
  skipIcon("inline_and_fullplayer", "Inline & Full Player"),
  skipIcon("miniplayer", "Mini Player"),
  ...ring("inline_and_fullplayer", "Inline & Full Player"),
  ...ring("miniplayer", "Mini Player"),
  picture(
    "close_button_asset",
    "Close Button asset",
    CLOSE_ICON,
    "Asset presented to close button",
  ),
  picture(
    "minimize_button_asset",
    "Minimize Button asset",
    MINIMIZE_ICON,
    "Asset presented to minimize button",
  ),
  number("thumbnail_corner_radius", "Thumbnail Corner Radius", 0, {
    tooltip: "Corner radius for thumbnail",
  }),
  color("thumbnail_placeholder_color", "Thumbnail Placeholder Color", "rgba(30, 30, 30, 1)", {
    tooltip: "color for thumbnail placeholder",
  }),
  picture(
    "thumbnail_overlay_asset",
    "Thumbnail Overlay asset",
    THUMBNAIL_SHADE,
    "Asset presented to thumbnail overlay",
  ),
  textGroup({
    label: "Play Next Title Text",
    text: "Play Next Title Text",
    tooltip: "play next title text",
    switchTooltip: "message indicating how much time is left",
    defaults: {
      fontColor: WHITE,
      fontSize: 16,
      fontFamilyiOS: "SFProText-Semibold",
      fontFamilyAndroid: "Roboto-Bold",
      lineHeight: 20,
      letterSpacingiOS: -0.4,
    },
  }),
  ...contentTexts("Title", { fontColor: WHITE, marginBottom: 0 }),
  ...contentTexts("Subtitle", { fontColor: PALE }),
];

/**
 * Kept apart from the fields above because the manifest places it under localizations. The text
 * holds no seconds.
 */
export const MOBILE_TEXTS = [
  field("countdown_message", "text_input", "Play next countdown message", "Up next in", {
    tooltip: "Type here the message to show with the countdown",
  }),
];
