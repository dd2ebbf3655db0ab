import type { ConfigurationValues } from "@sunvale/config/formats";
import { ifEmptyUseFallback } from "@sunvale/config/manifest/values";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { toCamelCase } from "@sunvale/foundation/values/text";
import { getPlatform } from "@sunvale/host/platform";
import { createContext, useContext } from "react";
import type { ImageStyle, TextStyle, ViewStyle } from "react-native";
import type { ScreenPickerConfiguration } from "./pickerConfiguration";

export const SCREEN_WIDTH = 1920;
export const SCREEN_HEIGHT = 1080;

/** Any of the three kinds: the styles are picked by name. */
export type PickerStyle = ViewStyle & TextStyle & ImageStyle;
export type ScreenPickerStyles = Record<string, PickerStyle>;

interface Source {
  configuration: ScreenPickerConfiguration;
  /** How far the screen lies below the top of the television. */
  marginTop: number;
  platform: string;
}

const ALIGNMENTS = new Map([
  ["left", "flex-start"],
  ["right", "flex-end"],
]);

const STATES = [
  ["default", ""],
  ["selected", "selected"],
  ["focused", "focused"],
  ["selected_focused", "selectedFocused"],
] as const;

const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** Reads the configuration as the toolkit wants it. */
function createReader({ configuration }: Source) {
  const type = configuration.screen_picker_type === "horizontal" ? "horizontal" : "vertical";
  const number = (key: string) => toNumberWithDefaultZero(configuration[key]);
  const colour = (key: string) => {
    const value = configuration[key];
    return typeof value === "string" ? value : undefined;
  };
  const alignment = (key: string): Pick<PickerStyle, "alignItems">["alignItems"] => {
    const value = String(configuration[key] ?? "");
    return Reflect.get(LAYOUT_ALIGNMENTS, ALIGNMENTS.get(value) ?? value);
  };
  const edges = (name: "padding" | "margin", prefix: string) => ({
    [`${name}Top`]: number(`${prefix}_top`),
    [`${name}Right`]: number(`${prefix}_right`),
    [`${name}Bottom`]: number(`${prefix}_bottom`),
    [`${name}Left`]: number(`${prefix}_left`),
  });
  return { type, isHorizontal: type === "horizontal", number, colour, alignment, edges } as const;
}

const LAYOUT_ALIGNMENTS = {
  "flex-start": "flex-start",
  "flex-end": "flex-end",
  center: "center",
} as const;

type Reader = ReturnType<typeof createReader>;
type Alignment = "flex-start" | "flex-end" | "center" | undefined;

const asJustified = (alignment: PickerStyle["alignItems"]): Alignment =>
  alignment === "flex-start" || alignment === "flex-end" || alignment === "center"
    ? alignment
    : undefined;

/** The frame around the choices, which stands beside or above the nested screen. */
function selectorStyles(source: Source, reader: Reader): ScreenPickerStyles {
  const { configuration, marginTop, platform } = source;
  const { type, isHorizontal, number, colour, alignment, edges } = reader;
  const x = number(`screen_picker_${type}_x_position`);
  const y = number(`screen_picker_${type}_y_position`);
  const width = number(`screen_picker_${type}_width`);
  const isAndroidTV = platform === "android_tv";
  const isAppleTV = platform === "tvos";
  const isLoop = Boolean(configuration.screen_picker_loop);
  const isFixed = configuration.screen_picker_horizontal_display_type === "fixed";
  const outer = alignment("screen_picker_items_alignment");
  const inner = alignment("screen_picker_horizontal_items_alignment_inner");
  const screenContainer: PickerStyle = { flex: 1, zIndex: -1, marginLeft: 1, paddingLeft: 1 };
  const focusableContainer: PickerStyle = isAppleTV
    ? { width: "100%", height: "100%", marginTop: -1, paddingTop: 1 }
    : {};
  const shared = { screenContainer, focusableContainer };

  if (!isHorizontal) {
    const wrappers: Record<string, PickerStyle> = {
      android_tv: {
        position: "absolute",
        zIndex: 1,
        top: y - marginTop,
        left: x,
        height: SCREEN_HEIGHT - marginTop,
      },
      tvos: { position: "absolute", top: 0, right: 0, alignItems: outer },
    };
    const pickers: Record<string, PickerStyle> = {
      android_tv: { width, height: "100%", overflow: "hidden" },
      amazon: { width, height: "100%", overflow: "hidden" },
      tvos: {
        width: width + x,
        height: SCREEN_HEIGHT - y,
        paddingLeft: x,
        paddingTop: y - marginTop,
        overflow: "hidden",
      },
    };
    const isTouched = isAndroidTV || isAppleTV;
    return {
      ...shared,
      container: {
        flex: 1,
        flexDirection: "row",
        width: "100%",
        height: SCREEN_HEIGHT,
        paddingLeft: x + width,
      },
      pickerWrapper: wrappers[platform] ?? {
        position: "absolute",
        zIndex: 1,
        top: y,
        left: x,
        alignItems: outer,
      },
      picker: pickers[platform] ?? { width, overflow: "hidden" },
      pickerListWrapper: { maxHeight: SCREEN_HEIGHT - y, ...(!isAppleTV && { flex: 1 }) },
      listWrapper: {
        width: "100%",
        flexGrow: 0,
        flexShrink: 0,
        flexDirection: "column",
        ...(!isTouched && {
          maxHeight: SCREEN_HEIGHT - y,
          maxWidth: isLoop ? SCREEN_WIDTH : "auto",
        }),
      },
      listContentWrapper: { paddingBottom: 60 },
    };
  }

  const isOnCanvas = isAndroidTV || isAppleTV;
  return {
    ...shared,
    container: { flex: 1, flexDirection: "column", width: "100%" },
    pickerWrapper: isOnCanvas
      ? {
          position: "absolute",
          zIndex: 1,
          width: "100%",
          top: y - marginTop,
          left: x,
          alignItems: outer,
        }
      : { position: "relative", zIndex: 1, top: y, left: x, alignItems: outer },
    picker: {
      width: isFixed ? width : "auto",
      ...(!isLoop && { maxWidth: SCREEN_WIDTH }),
      backgroundColor: colour("screen_picker_background_color"),
      borderColor: colour("screen_picker_border_color"),
      borderWidth: number("screen_picker_border_thickness"),
      borderRadius: number("screen_picker_corner_radius"),
      overflow: "hidden",
      ...((isAndroidTV || platform === "amazon") && { flexDirection: isFixed ? "row" : "column" }),
    },
    pickerListWrapper: {
      flex: 1,
      flexDirection: "column",
      justifyContent: asJustified(outer),
      ...(isFixed && { alignItems: inner }),
    },
    listWrapper: {
      width: "auto",
      flexGrow: 0,
      flexShrink: 0,
      flexDirection: "row",
      ...(!isOnCanvas && { maxWidth: isLoop ? SCREEN_WIDTH : "auto" }),
    },
    listContentWrapper: {
      alignItems: "center",
      flexDirection: "row",
      ...edges("padding", "component_padding"),
      ...(isOnCanvas
        ? { justifyContent: "flex-start" }
        : {
            flex: 1,
            ...(isFixed && { maxWidth: width }),
            ...(isLoop && { paddingLeft: 0, paddingRight: 0 }),
          }),
    },
  };
}

const DIRECTIONS = new Map<unknown, PickerStyle["flexDirection"]>([
  ["right", "row-reverse"],
  ["top", "column"],
  ["bottom", "column-reverse"],
]);

/** One choice in its states. */
function itemStyles(source: Source, reader: Reader): ScreenPickerStyles {
  const { configuration, platform } = source;
  const { type, isHorizontal, number, colour, alignment, edges } = reader;
  const isFixed = isHorizontal && configuration.screen_picker_item_size === "fixed";
  const itemAlignment = alignment("screen_picker_item_alignment");
  const width = number("screen_picker_item_width");
  const fontFamily = colour("font_family");

  const result: ScreenPickerStyles = {
    item: {
      overflow: "hidden",
      borderWidth: number(`${type}_item_border_thickness`),
      borderRadius: number(`${type}_item_corner_radius`),
      ...(isHorizontal
        ? {
            width: isFixed ? width : "auto",
            flexBasis: "auto",
            flexGrow: 0,
            flexShrink: 0,
            ...edges("margin", "item_margin"),
            flexDirection: "column",
            alignItems: itemAlignment,
          }
        : { alignItems: "flex-start", ...edges("padding", "item_padding") }),
    },
    textContainer: {
      ...(isHorizontal
        ? { flexGrow: 0, ...(isFixed && { width }) }
        : {
            borderWidth: number("text_border_thickness"),
            borderRadius: number("text_corner_radius"),
            ...edges("padding", "text_vertical_padding"),
          }),
      ...(platform === "android_tv" &&
        configuration.screen_picker_item_size === "fixed" && { alignItems: itemAlignment }),
    },
    textView: isHorizontal
      ? {
          display: "flex",
          ...edges("padding", "text_horizontal_padding"),
          alignItems: "center",
          ...(isFixed && { justifyContent: asJustified(itemAlignment) }),
          flexDirection: DIRECTIONS.get(configuration.screen_picker_asset_alignment) ?? "row",
        }
      : {},
    text: {
      fontFamily,
      fontSize: number("font_size"),
      lineHeight: number("line_height"),
      letterSpacing: number("letter_spacing"),
    },
    textUnderline: {
      width: "100%",
      borderBottomWidth: number(`${type}_underline_thickness`),
      borderRadius: number(`${type}_underline_corner_radius`),
    },
  };
  for (const [state, name] of STATES) {
    const of = (part: string) => (name ? `${name}${capital(part)}` : part);
    const add = (key: string, style: PickerStyle) => {
      result[key] = { ...result[key], ...style };
    };
    add(of("item"), {
      backgroundColor: colour(`${state}_${type}_item_background_color`),
      borderColor: colour(`${state}_${type}_item_border_color`),
    });
    if (!isHorizontal) {
      add(of("textContainer"), {
        backgroundColor: colour(`${state}_text_background_color`),
        borderColor: colour(`${state}_text_border_color`),
      });
    }
    add(of("text"), { color: colour(`${state}_${type}_font_color`) });
    add(name ? of("underline") : "textUnderline", {
      borderColor: colour(`${state}_${type}_underline_color`),
    });
  }
  return result;
}

export function getStyles(
  configuration: ScreenPickerConfiguration,
  theme: ConfigurationValues,
  screenStyles: ConfigurationValues,
): ScreenPickerStyles {
  const marginTop = toNumberWithDefaultZero(
    ifEmptyUseFallback(screenStyles.screen_margin_top, theme.screen_margin_top),
  );
  const source = { configuration, marginTop, platform: getPlatform() };
  const reader = createReader(source);
  return { ...selectorStyles(source, reader), ...itemStyles(source, reader) };
}

/** "text_container", selected and focused, is the style "selectedFocusedTextContainer". */
export const getStyleKey = ({
  styleKey,
  focused,
  selected,
}: {
  styleKey: string;
  focused: boolean;
  selected: boolean;
}) =>
  toCamelCase([selected && "selected", focused && "focused", styleKey].filter(Boolean).join("_"));

export const StylesContext = createContext<ScreenPickerStyles>({});
export const useScreenPickerStyles = () => useContext(StylesContext);
