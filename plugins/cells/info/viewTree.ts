/*
 * Turns flat configuration values into the element tree of a group's header line. `viewTree` makes
 * one `read` function over the values and their defaults and passes it to the builders of the
 * badge, title and button, so the settings they read follow the same rules for empty values and
 * numeric texts. Keys are put together from a prefix and a suffix, which means that renaming a
 * prefix changes which settings are found. Labels stay functions in the tree, to be resolved for
 * an entry when the tree is inflated.
 */
import type { ConfigurationValues } from "@sunvale/config/formats";
import { ifEmptyUseFallback, isEmptyOrNil } from "@sunvale/config/values/transforms";
import type { ThemeValues } from "@sunvale/foundation/theme/themeContext";
import type { StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import { getLabel } from "@sunvale/rendering/cells/cellUtils";
import { image, text, view } from "@sunvale/rendering/cells/specs";
import { fontWord } from "../../shared/fontWords";
import { spacing } from "../placement";

export const Z_INDEX_LEVEL = [0, 10, 100, 1000] as const;
const PICTURE_LEVEL = Z_INDEX_LEVEL[2];

/**
 * Matches "44", " 1.5 ", ".5" and "-2e3", but not "50%", "16x9" or "#fff", which stay texts. It
 * also keeps out texts that `Number` alone would accept: "" would become 0 and "0x10" would become
 * 16.
 */
const NUMBER = /^\s*[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?\s*$/i;

/** A value for a style: the manifest's default where it is unset, and a number where a text reads as one. */
export function handleStyleType(value: unknown, key: string, defaults: ConfigurationValues) {
  // The default goes through the number test as well, so a default of "16" ends up as 16. A key
  // that is missing from both records gives undefined.
  const set = isEmptyOrNil(value) ? defaults[key] : value;
  return typeof set === "string" && NUMBER.test(set) ? Number(set) : set;
}

/**
 * "16x9" and "16X9" give 16 / 9, about 1.78. Anything without two usable numbers gives a square:
 * "" has no height, "auto" is NaN and "0x9" has a zero width, so each returns 1. The result is
 * therefore never NaN or a division by zero.
 */
export function getAspectRatio(value: unknown): number {
  const [width, height] = String(value ?? "")
    .toLowerCase()
    .split("x")
    .map(Number);
  return width && height ? width / height : 1;
}

/**
 * Takes a full configuration key and returns its value with the default already applied.
 */
type Read = (key: string) => unknown;

/**
 * `spacing` expects an object with a `value` function, so `read` is wrapped in one. No converter
 * is passed because `read` has already turned numeric texts into numbers.
 */
const margins = (read: Read, prefix: string) => spacing({ value: read }, "margin", prefix);

/**
 * The word sits in the middle of the keys: with "android", the prefix "title_text" reads
 * `title_text_android_font_size` and `title_text_family_android_font_selector`. Without a word the
 * record is empty, so spreading it sets no font at all.
 */
const font = (read: Read, prefix: string, word: string | undefined): StyleRecord =>
  word
    ? {
        lineHeight: read(`${prefix}_${word}_line_height`),
        letterSpacing: read(`${prefix}_${word}_letter_spacing`),
        fontSize: read(`${prefix}_${word}_font_size`),
        fontFamily: read(`${prefix}_family_${word}_font_selector`),
      }
    : {};

/**
 * The address comes from the configuration and not from the entry, so the badge is the same for
 * all groups that share a cell style.
 */
const badge = (read: Read) =>
  image(
    {
      zIndex: PICTURE_LEVEL,
      ...margins(read, "badge_asset"),
      width: read("badge_asset_width"),
      height: read("badge_asset_height"),
      aspectRatio: getAspectRatio(read("asset_aspect_ratio")),
      borderRadius: read("badge_asset_corner_radius"),
    },
    { props: { resizeMode: "cover", source: { uri: read("badge_asset") } } },
  );

/**
 * `flex: 1` gives the title the width that the badge leaves. `getLabel` receives both keys now,
 * but the function it returns runs later, with the entry.
 */
const title = (read: Read) =>
  text(
    {
      ...margins(read, "title_text"),
      color: read("title_text_font_color"),
      textAlign: read("title_text_alignment"),
      ...font(read, "title_text", fontWord("groupInfoTitle")),
      flex: 1,
      flexShrink: 1,
      textAlignVertical: "center",
      alignSelf: "center",
    },
    {
      data: [
        {
          propName: "label",
          func: getLabel(read("title_text_data_key"), read("title_text_custom_data_key")),
        },
      ],
      props: {
        numberOfLines: read("title_text_number_of_lines"),
        transformText: read("title_text_transform"),
      },
    },
  );

/**
 * Has no `flex: 1`, unlike the title, so it is as wide as its label and shrinks when the button
 * reaches its maximum width. Its first label key is `button_text_key`, without the "data" that the
 * title's key has.
 */
const buttonText = (read: Read) =>
  text(
    {
      ...margins(read, "button_text"),
      color: read("button_text_font_color"),
      ...font(read, "button_text", fontWord("groupInfoButton")),
      flexShrink: 1,
      textAlign: "left",
      textAlignVertical: "center",
      alignSelf: "center",
    },
    {
      data: [
        {
          propName: "label",
          func: getLabel(read("button_text_key"), read("button_text_custom_data_key")),
        },
      ],
      props: { numberOfLines: 1, transformText: read("button_text_transform") },
    },
  );

const buttonIcon = (read: Read) =>
  view(
    { overflow: "hidden", justifyContent: "center" },
    image(
      {
        alignSelf: "flex-end",
        zIndex: PICTURE_LEVEL,
        width: read("button_icon_width"),
        height: read("button_icon_height"),
      },
      { props: { resizeMode: "cover", source: { uri: read("button_icon_asset") } } },
    ),
  );

/**
 * The height is that of `button_text_line_height`, while the label's own line height has the font
 * word in its key, so changing one leaves the other as it is. Padding and border are taken out of
 * this height, and an icon that is taller gets cut off by `overflow`.
 */
const button = (read: Read) =>
  view(
    {
      // A long label leaves room for the title.
      maxWidth: "40%",
      overflow: "hidden",
      justifyContent: "flex-end",
      flexDirection: "row",
      alignSelf: read("button_element_vertical_position"),
      borderColor: read("button_element_border_color"),
      backgroundColor: read("button_element_background_color"),
      ...spacing({ value: read }, "padding", "button_element"),
      ...margins(read, "button_element"),
      borderRadius: read("button_element_corner_radius"),
      borderWidth: read("button_element_border_thickness"),
      height: read("button_text_line_height"),
    },
    read("button_text_switch") ? buttonText(read) : null,
    read("button_icon_switch") ? buttonIcon(read) : null,
  );

interface InfoCellOptions {
  values: ConfigurationValues;
  /** The manifest's style values, used in place of empty ones. */
  defaults: ConfigurationValues;
  /**
   * Used for the left and right padding of the row, and there just when configuration and manifest
   * are both empty.
   */
  theme: ThemeValues;
}

/** A group's header line: a badge and the title at its start, a button at its end. */
export function viewTree({ values, defaults, theme }: InfoCellOptions) {
  // Null becomes undefined, which a style treats as not set. A `false` passes through unchanged,
  // and the switches below rely on that.
  const read: Read = (key) => handleStyleType(values[key], key, defaults) ?? undefined;
  // The order is configuration, manifest, theme. With both of the first two empty and
  // `component_padding_left` at 16, the row starts 16 from the edge.
  const padding = (side: "left" | "right") =>
    ifEmptyUseFallback(read(`group_info_padding_${side}`), theme[`component_padding_${side}`]);
  // The start box is the one child with `flex`, so it fills what the button leaves. A part that is
  // switched off is passed as null, and its builder does not run.
  return view(
    {
      borderTopWidth: read("group_info_border_top_thickness"),
      borderBottomWidth: read("group_info_border_bottom_thickness"),
      borderTopColor: read("group_info_border_top_color"),
      borderBottomColor: read("group_info_border_bottom_color"),
      paddingLeft: padding("left"),
      paddingRight: padding("right"),
      paddingTop: read("group_info_padding_top"),
      paddingBottom: read("group_info_padding_bottom"),
      marginTop: read("group_info_margin_top"),
      marginBottom: read("group_info_margin_bottom"),
      backgroundColor: read("group_info_background_color"),
      flexDirection: "row",
      alignItems: "center",
      width: "100%",
    },
    view(
      { flex: 1.5, flexDirection: "row", alignItems: read("badge_vertical_position") },
      read("badge_asset_switch") ? badge(read) : null,
      read("title_text_switch") ? title(read) : null,
    ),
    read("button_element_switch") ? button(read) : null,
  );
}
