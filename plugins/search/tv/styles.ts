/*
 * Translates the flat style keys of the television search screen into React Native styles. The
 * screen puts one record of values into the context; the parts of the bar take it from there and
 * hand it to the getters, together with the status where the look depends on it. The getters keep
 * no state and build their result anew from the record at each call.
 */
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { createContext, useContext } from "react";
import type { TextStyle, ViewStyle } from "react-native";
import { fontWord } from "../../shared/fontWords";
import type { Status } from "./status";

export type SearchStyles = Readonly<Record<string, unknown>>;

/** The screen's styles, for all parts of the bar. */
export const StylesContext = createContext<SearchStyles>({});
export const useStyles = () => useContext(StylesContext);

/**
 * The keys are written out because their names follow no single pattern: the label has "focused"
 * where the background has "focus". With satisfies, a status that has no row here is a type error.
 */
const BY_STATUS = {
  placeholder: {
    label: "search_label_placeholder_font_color",
    background: "search_bar_background_placeholder_color",
    border: "border_placeholder_color",
    indicator: "indicator_bottom_placeholder_color",
    icon: "search_icon_asset_placeholder",
  },
  default: {
    label: "search_label_font_color",
    background: "search_bar_background_color",
    border: "border_color",
    indicator: "indicator_bottom_color",
    icon: "search_icon_asset",
  },
  focused: {
    label: "search_label_focused_font_color",
    background: "search_bar_background_focus_color",
    border: "border_focus_color",
    indicator: "indicator_bottom_focus_color",
    icon: "search_icon_asset_focus",
  },
} as const satisfies Record<Status, Record<string, string>>;

/**
 * A missing number counts as zero, so the subtraction in getBox still has two numbers to work
 * with.
 */
const numberAt = (styles: SearchStyles, key: string) => toNumberWithDefaultZero(styles[key]);

/**
 * Looks up twice: the status and the part give a key, and the key gives the value. For "focused"
 * and "border" the key is border_focus_color.
 */
const byStatus = (
  styles: SearchStyles,
  status: Status,
  part: keyof (typeof BY_STATUS)["default"],
) => asText(styles[BY_STATUS[status][part]]);

/**
 * Builds the keys from the prefix and the kind: "search_bar" with "padding" reads
 * search_bar_padding_top and returns it as paddingTop.
 */
const sides = (styles: SearchStyles, prefix: string, kind: "margin" | "padding") => ({
  [`${kind}Top`]: numberAt(styles, `${prefix}_${kind}_top`),
  [`${kind}Right`]: numberAt(styles, `${prefix}_${kind}_right`),
  [`${kind}Bottom`]: numberAt(styles, `${prefix}_${kind}_bottom`),
  [`${kind}Left`]: numberAt(styles, `${prefix}_${kind}_left`),
});

/** The styles of the screen and of its background, which is also behind the bar above the results. */
export const style = (styles: SearchStyles) =>
  ({
    container: { flex: 1 },
    background: {
      position: "absolute",
      top: -numberAt(styles, "screen_margin_top"),
      right: 0,
      bottom: 0,
      left: 0,
      backgroundColor: asText(styles.screen_background_color),
    },
  }) satisfies Record<string, ViewStyle>;

/**
 * The configured position counts from the top of the screen, but the container begins below the
 * screen's margin, so the margin is taken off: a position of 100 with a margin of 60 gives a top
 * of 40.
 */
export const getBox = (styles: SearchStyles): ViewStyle => ({
  position: "absolute",
  width: numberAt(styles, "search_bar_width"),
  left: numberAt(styles, "search_bar_x_position"),
  top: numberAt(styles, "search_bar_y_position") - numberAt(styles, "screen_margin_top"),
});

/**
 * The line under the bar is the bottom border of the view around the row, so it adds its thickness
 * to the bar's height.
 */
export const getIndicator = (styles: SearchStyles, status: Status): ViewStyle => ({
  borderBottomWidth: numberAt(styles, "indicator_bottom_thickness"),
  borderRadius: numberAt(styles, "indicator_bottom_corner_radius"),
  borderColor: byStatus(styles, status, "indicator"),
});

export const getBackground = (styles: SearchStyles, status: Status): ViewStyle => ({
  backgroundColor: byStatus(styles, status, "background"),
  borderRadius: numberAt(styles, "search_bar_background_border_radius"),
});

export const getBorder = (styles: SearchStyles, status: Status): ViewStyle => ({
  borderWidth: numberAt(styles, "border_thickness"),
  borderColor: byStatus(styles, status, "border"),
});

export const getPaddings = (styles: SearchStyles): ViewStyle =>
  sides(styles, "search_bar", "padding");

/** The icon beside the text, or null when it is switched off. */
export function getIcon(styles: SearchStyles, status: Status) {
  // Only the boolean true lets the icon through; a missing setting or the text "true" gives none.
  if (styles.search_icon_asset_enabled !== true) return undefined;
  return {
    uri: byStatus(styles, status, "icon"),
    style: {
      width: numberAt(styles, "search_icon_asset_width"),
      height: numberAt(styles, "search_icon_asset_height"),
      ...sides(styles, "search_icon_asset", "margin"),
    },
  };
}

export const getMargins = (styles: SearchStyles): ViewStyle =>
  sides(styles, "search_label", "margin");

export const getColor = (styles: SearchStyles, status: Status) => byStatus(styles, status, "label");

/**
 * The key contains the word for the running device: on a Samsung television "font_size" becomes
 * search_label_samsung_font_size.
 */
const fontKey = (name: string) => `search_label_${fontWord("cell")}_${name}`;

export const getFontFamily = (styles: SearchStyles) => asText(styles[fontKey("font_family")]);
export const getFontSize = (styles: SearchStyles) => numberAt(styles, fontKey("font_size"));
export const getLineHeight = (styles: SearchStyles) => numberAt(styles, fontKey("line_height"));
export const getLetterSpacing = (styles: SearchStyles) =>
  numberAt(styles, fontKey("letter_spacing"));

const TRANSFORMS = ["uppercase", "lowercase", "capitalize"] as const;
const ALIGNMENTS = ["left", "right", "center"] as const;

/**
 * The comparison is exact, so "uppercase" is found while "Uppercase" gives undefined and leaves
 * the letters as they are.
 */
export const getTextTransform = (styles: SearchStyles) =>
  TRANSFORMS.find((name) => name === styles.search_label_text_transform);

/**
 * Only the colour depends on the status, so a change of focus recolours the text without altering
 * its size or place.
 */
export const getLabel = (styles: SearchStyles, status: Status): TextStyle => ({
  color: getColor(styles, status),
  fontFamily: getFontFamily(styles),
  fontSize: getFontSize(styles),
  lineHeight: getLineHeight(styles),
  letterSpacing: getLetterSpacing(styles),
  textTransform: getTextTransform(styles),
  textAlign: ALIGNMENTS.find((side) => side === styles.search_label_text_alignment),
});
