/*
 * Turns the app's configuration into the styles of the player's controls on television and passes
 * them on through a React context. parsedStyles reads each configurable value through small
 * helpers that fall back to a default, then spreads a few shared bases into the variants for
 * normal, focused or selected elements. Components read the outcome with useStyles, either whole
 * or by name. Parsing also depends on the installed host, which must therefore be in place before
 * parsedStyles is called.
 */
import { ifEmptyUseFallback, transformColorCode } from "@sunvale/config/values/transforms";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { createContext, useContext } from "react";
import type { TextStyle, ViewStyle } from "react-native";
import { fontWord } from "../../../shared/fontWords";
import type { Lookup } from "./lookup";

/** The sizes of buttons and their icons, by the button's size. */
export const BUTTON = {
  small: { width: 60, height: 60 },
  big: { width: 80, height: 80 },
} as const;
/**
 * The keys match those of BUTTON, so one size picks both. A small icon of 34 in a button of 60
 * leaves 13 on each side, a big one 20.
 */
export const ICON = {
  small: { width: 34, height: 34 },
  big: { width: 40, height: 40 },
} as const;

/**
 * Layout is done in fixed units of a 1920 by 1080 screen. The panel widths and the gradient in the
 * rows rely on the same numbers.
 */
const SCREEN = { width: 1920, height: 1080 } as const;
const MARGIN = 90;
/** The width of the panel of languages beside the film. */
const PANEL = 750;

const LIGHT = "rgba(239, 239, 239, 1)";
const DARK = "rgba(16, 16, 16, 1)";
const CLEAR = "rgba(0, 0, 0, 0)";

/**
 * Builds the key of a font setting for the current kind of device, for instance
 * "android_tv_player_time_font_size" on Android. Where the device has no word the result is falsy,
 * and the caller uses its default.
 */
const fontKey = (name: string) => {
  const word = fontWord("filmControls");
  return word && `${word}_${name}`;
};

export function parsedStyles(lookup: Lookup) {
  // A falsy key skips the lookup, and a missing or empty value gives way to the fallback.
  const value = (key: string | undefined, fallback: unknown) =>
    ifEmptyUseFallback(key && lookup(key), fallback);
  const text = (key: string | undefined, fallback: string) =>
    asText(value(key, fallback)) ?? fallback;
  // Accepts numbers written as text, so "28" becomes 28. The last fallback uses ?? and not ||,
  // because 0 is a valid setting: a border thickness of 0 must remove the border and not bring
  // back the default of 4.
  const number = (key: string | undefined, fallback: number) =>
    toNumber(value(key, fallback)) ?? fallback;
  const font = (name: string, size: number): TextStyle => ({
    fontFamily: text(fontKey(`${name}_font_family`), ""),
    fontSize: number(fontKey(`${name}_font_size`), size),
  });

  // Fills the screen and pushes its contents to the bottom. With 90 on either side, 1740 units of
  // width remain for the controls.
  const panel: ViewStyle = {
    ...SCREEN,
    justifyContent: "flex-end",
    paddingHorizontal: MARGIN,
    paddingBottom: 54,
  };
  // Shared by the normal and the focused button, so that a change of focus alters colours and
  // opacity but moves nothing. The radius of 40 is half of the big button's 80, which makes it
  // round.
  const button: ViewStyle = {
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 40,
    borderWidth: 2,
  };
  // Both states keep the same border width, and the unfocused one is merely transparent. Dropping
  // the border there would make the button change its inner size on focus.
  const closeButton: ViewStyle = {
    borderWidth: number("close_border_thickness", 4),
    backgroundColor: text("close_background_color", DARK),
    opacity: 1,
  };
  // As with the buttons, an active entry differs from the others in its border colour alone, so
  // the list does not shift while the viewer moves through it.
  const listItem: ViewStyle = {
    height: 70,
    justifyContent: "center",
    paddingHorizontal: 16,
    borderWidth: number("menu_item_border_thickness", 4),
    borderRadius: number("menu_item_border_radius", 5),
  };
  // The default line height of 40 equals the height of listItemContents; a larger configured one
  // no longer fits that box.
  const listItemText: TextStyle = {
    flexShrink: 1,
    fontWeight: "500",
    fontFamily: text("menu_item_font_family", "Roboto-Bold"),
    fontSize: number("menu_item_font_size", 25),
    lineHeight: number("menu_item_line_height", 40),
    letterSpacing: number("menu_item_letter_spacing", 0),
  };
  // Has no width, since that depends on how much has been played and must come from the component
  // that draws the bar.
  const fill: ViewStyle = {
    height: 7,
    borderRadius: 4,
    backgroundColor: text("progress_bar_background_color", LIGHT),
  };

  // Most entries are styles, but the four overlay entries for top and bottom are bare colours. The
  // satisfies clause checks every entry and still keeps the exact names, on which TransportStyles
  // and the name argument of useStyles depend. Only the audio background passes through
  // transformColorCode, which turns "#80AABBCC" into "#AABBCC80".
  return {
    container: { ...SCREEN, position: "absolute", top: 0, left: 0 },
    flexOne: { flex: 1, maxHeight: 80, marginTop: 30 },
    controls: { flexGrow: 1, justifyContent: "center", alignItems: "flex-end" },

    transportInfo: { ...panel, backgroundColor: text("overlay_color", "rgba(0, 0, 0, 0.5)") },
    transportInfoAudio: {
      ...panel,
      paddingBottom: 90,
      backgroundColor: transformColorCode(text("audio_player_background_color", CLEAR)),
    },
    transportContainer: { height: 300, justifyContent: "flex-end" },
    transportTitleContainer: { height: 75, alignItems: "flex-start" },
    transportSummaryContainer: { height: 30, marginTop: 15, alignItems: "flex-start" },
    transportTitle: {
      ...font("video_player_title", 64),
      fontWeight: "bold",
      color: text("player_title_color", LIGHT),
    },
    transportSummary: {
      ...font("video_player_summary", 30),
      fontWeight: "normal",
      color: text("player_summary_color", LIGHT),
    },

    progressContainer: { height: 60, marginTop: 30, flexDirection: "row", alignItems: "center" },
    progressBarContainer: {
      flex: 1,
      flexDirection: "row",
      alignItems: "center",
      justifyContent: "center",
      marginHorizontal: 20,
    },
    progressBarFull: {
      flex: 1,
      height: 8,
      borderRadius: 4,
      overflow: "hidden",
      backgroundColor: "rgba(239,239,239, 0.3)",
    },
    progressBarFill: fill,
    time: {
      ...font("player_time", 20),
      minWidth: 100,
      paddingHorizontal: 10,
      textAlign: "center",
      color: LIGHT,
    },

    button: {
      ...button,
      opacity: 0.5,
      borderColor: text("button_border_color", LIGHT),
      backgroundColor: text("button_background_color", "rgba(255, 255, 255, 0)"),
    },
    buttonFocused: {
      ...button,
      opacity: 1,
      borderColor: text("button_focused_border_color", LIGHT),
      backgroundColor: text("button_focused_background_color", LIGHT),
    },
    closeButton: { ...closeButton, borderColor: "transparent" },
    closeButtonFocused: { ...closeButton, borderColor: text("close_focus_border_color", LIGHT) },

    langOverlayContainer: { ...SCREEN, position: "absolute", top: 0, left: 0, zIndex: 120 },
    langContainer: { flex: 1, flexDirection: "row" },
    langGradient: {
      minWidth: SCREEN.width - PANEL,
      alignItems: "flex-end",
      backgroundColor: text("overlay_color", "rgba(0, 0, 0, 0.5)"),
    },
    langFloatingView: { marginTop: 90, marginRight: 40 },
    langWrapper: {
      minWidth: PANEL,
      width: PANEL,
      paddingHorizontal: 40,
      backgroundColor: text("menu_background_color", DARK),
    },
    title: {
      color: "white",
      fontFamily: text("menu_header_font_family", "Roboto-Bold"),
      fontSize: 40,
    },
    langContentContainer: { paddingVertical: 90 },
    maskedOverlayContainer: {
      position: "absolute",
      right: 0,
      minWidth: PANEL,
      height: 90,
      zIndex: 250,
    },
    topOverlayStart: text("menu_top_gradient_start_color", DARK),
    topOverlayEnd: text("menu_top_gradient_end_color", "rgba(16, 16, 16, 0)"),
    bottomOverlayStart: text("menu_bottom_gradient_start_color", DARK),
    bottomOverlayEnd: text("menu_bottom_gradient_end_color", "rgba(16, 16, 16, 0)"),
    listItem: { ...listItem, borderColor: text("menu_item_border_default_color", CLEAR) },
    listItemActive: { ...listItem, borderColor: text("menu_item_border_selected_color", LIGHT) },
    listItemContents: {
      height: 40,
      flexDirection: "row",
      alignItems: "center",
      justifyContent: "space-between",
    },
    listItemText: {
      ...listItemText,
      color: text("menu_item_default_font_color", "rgba(239, 239, 239, 0.5)"),
    },
    listItemTextSelected: {
      ...listItemText,
      color: text("menu_item_selected_font_color", LIGHT),
    },
  } satisfies Record<string, ViewStyle | TextStyle | string>;
}

export type TransportStyles = ReturnType<typeof parsedStyles>;

/**
 * Empty until a provider supplies styles, hence Partial: a component outside of one gets undefined
 * for each style.
 */
export const StylesContext = createContext<Partial<TransportStyles>>({});

export function useStyles(): Partial<TransportStyles>;
export function useStyles<Name extends keyof TransportStyles>(
  names: Name | readonly Name[],
): Pick<Partial<TransportStyles>, Name>;
/** Returns all styles from the context, or only the named ones. */
export function useStyles(names?: keyof TransportStyles | readonly (keyof TransportStyles)[]) {
  const styles = useContext(StylesContext);
  if (names === undefined) return styles;
  // Wrapping and flattening treats one name and a list of names alike: "time" and ["time"] both
  // give { time: ... }. The object is new on each call, so it should not serve as an effect's
  // dependency; the single styles inside keep their identity.
  return Object.fromEntries([names].flat().map((name) => [name, styles[name]]));
}
