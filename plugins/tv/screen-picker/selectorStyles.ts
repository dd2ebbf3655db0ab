import { SCREEN_WIDTH } from "@sunvale/rendering/layout/screenWidth";
import type { PickerStyle, ScreenPickerStyles, StyleReader } from "./styleReader";

const SCREEN_HEIGHT = 1080;

/** Where the list of choices stands on the television. */
const placeOf = ({ type, number }: StyleReader) => ({
  x: number(`screen_picker_${type}_x_position`),
  y: number(`screen_picker_${type}_y_position`),
  width: number(`screen_picker_${type}_width`),
});

/** Android TV and Apple TV lay the list over the screen, below whose margin it starts. */
const isOverScreen = ({ platform }: StyleReader) =>
  platform === "android_tv" || platform === "tvos";

const listLimits = ({ isLoop }: StyleReader): PickerStyle => ({
  maxWidth: isLoop ? SCREEN_WIDTH : "auto",
});

/** A column of choices beside the screen of the chosen one. */
function columnStyles(reader: StyleReader, marginTop: number): ScreenPickerStyles {
  const { platform, alignment } = reader;
  const { x, y, width } = placeOf(reader);
  const alignItems = alignment("screen_picker_items_alignment");
  const maxHeight = SCREEN_HEIGHT - y;
  const onAndroidTV: PickerStyle = { width, height: "100%", overflow: "hidden" };
  const wrappers: Record<string, PickerStyle> = {
    android_tv: {
      position: "absolute",
      zIndex: 1,
      top: y - marginTop,
      left: x,
      height: SCREEN_HEIGHT - marginTop,
    },
    tvos: { position: "absolute", top: 0, right: 0, alignItems },
  };
  const pickers: Record<string, PickerStyle> = {
    android_tv: onAndroidTV,
    amazon: onAndroidTV,
    tvos: {
      width: width + x,
      height: maxHeight,
      paddingLeft: x,
      paddingTop: y - marginTop,
      overflow: "hidden",
    },
  };
  return {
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
      alignItems,
    },
    picker: pickers[platform] ?? { width, overflow: "hidden" },
    pickerListWrapper: { maxHeight, ...(platform !== "tvos" && { flex: 1 }) },
    listWrapper: {
      width: "100%",
      flexGrow: 0,
      flexShrink: 0,
      flexDirection: "column",
      ...(!isOverScreen(reader) && { maxHeight, ...listLimits(reader) }),
    },
    listContentWrapper: { paddingBottom: 60 },
  };
}

/** A row of choices above the screen of the chosen one. */
function rowStyles(reader: StyleReader, marginTop: number): ScreenPickerStyles {
  const { isLoop, number, text, alignment, edges } = reader;
  const { x, y, width } = placeOf(reader);
  const isFixed = text("screen_picker_horizontal_display_type") === "fixed";
  const outer = alignment("screen_picker_items_alignment");
  const isOver = isOverScreen(reader);
  const platform: string = reader.platform;
  return {
    container: { flex: 1, flexDirection: "column", width: "100%" },
    pickerWrapper: {
      ...(isOver
        ? { position: "absolute", width: "100%", top: y - marginTop }
        : { position: "relative", top: y }),
      zIndex: 1,
      left: x,
      alignItems: outer,
    },
    picker: {
      width: isFixed ? width : "auto",
      ...(!isLoop && { maxWidth: SCREEN_WIDTH }),
      backgroundColor: text("screen_picker_background_color"),
      borderColor: text("screen_picker_border_color"),
      borderWidth: number("screen_picker_border_thickness"),
      borderRadius: number("screen_picker_corner_radius"),
      overflow: "hidden",
      ...((platform === "android_tv" || platform === "amazon") && {
        flexDirection: isFixed ? "row" : "column",
      }),
    },
    pickerListWrapper: {
      flex: 1,
      flexDirection: "column",
      justifyContent: outer,
      ...(isFixed && { alignItems: alignment("screen_picker_horizontal_items_alignment_inner") }),
    },
    listWrapper: {
      width: "auto",
      flexGrow: 0,
      flexShrink: 0,
      flexDirection: "row",
      ...(!isOver && listLimits(reader)),
    },
    listContentWrapper: {
      alignItems: "center",
      flexDirection: "row",
      ...edges("padding", "component_padding"),
      ...(isOver
        ? { justifyContent: "flex-start" }
        : {
            flex: 1,
            ...(isFixed && { maxWidth: width }),
            ...(isLoop && { paddingLeft: 0, paddingRight: 0 }),
          }),
    },
  };
}

/** The list of choices and the chosen screen, as they stand to each other. */
export function selectorStyles(reader: StyleReader, marginTop: number): ScreenPickerStyles {
  const isAppleTV = reader.platform === "tvos";
  return {
    ...(reader.isHorizontal ? rowStyles : columnStyles)(reader, marginTop),
    focusableContainer: isAppleTV
      ? { width: "100%", height: "100%", marginTop: -1, paddingTop: 1 }
      : {},
    screenContainer: { flex: 1, zIndex: -1, marginLeft: 1, paddingLeft: 1 },
  };
}
