/*
 * Computes the layout around the choices: the box that holds them, the list inside it and the
 * chosen screen beside or below. selectorStyles picks the column or the row version by the
 * reader's direction and adds the parts common to both. Both versions read position and width from
 * keys named after the direction, and take the screen's top margin off the configured y position.
 */
import { SCREEN_WIDTH } from "@sunvale/rendering/views/screenWidth";
import type { PickerStyle, ScreenPickerStyles, StyleReader } from "./styleReader";

const SCREEN_HEIGHT = 1080;

const placeOf = ({ type, number }: StyleReader) => ({
  x: number(`screen_picker_${type}_x_position`),
  y: number(`screen_picker_${type}_y_position`),
  width: number(`screen_picker_${type}_width`),
});

/** On Android TV and Apple TV a row of choices overlaps the chosen screen. */
const isOverScreen = ({ platform }: StyleReader) =>
  platform === "android_tv" || platform === "tvos";

/** The styles of a column of choices beside the chosen screen. */
function columnStyles(reader: StyleReader, marginTop: number): ScreenPickerStyles {
  const { platform, alignment } = reader;
  const { x, y, width } = placeOf(reader);
  const alignItems = alignment("screen_picker_items_alignment");
  // The list may reach down to the bottom edge: with y at 200 it gets 1080 - 200 = 880.
  const maxHeight = SCREEN_HEIGHT - y;
  const onAndroidTV: PickerStyle = { width, height: "100%", overflow: "hidden" };
  // A platform without an entry here, such as "amazon", gets the default given at the lookup
  // below.
  const wrappers: Record<string, PickerStyle> = {
    android_tv: {
      position: "absolute",
      zIndex: 1,
      top: y - marginTop,
      left: x,
      height: SCREEN_HEIGHT - marginTop,
    },
    tvos: { position: "absolute", top: 0, left: 0, alignItems },
  };
  // On Apple TV the wrapper sits in the corner and the picker's padding does the placing, so the
  // width grows by x: with x at 100 and a width of 300 the box is 400 wide, and the choices keep
  // 300.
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
  // The column is positioned absolutely and takes no room, so the container's left padding keeps
  // the screen clear of it.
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
      top: y - marginTop,
      left: x,
      alignItems,
    },
    picker: pickers[platform] ?? { width, overflow: "hidden" },
    pickerListWrapper: {
      maxHeight,
      ...(platform === "tvos" ? { flexShrink: 1 } : { flex: 1 }),
    },
    // The list must not be longer than its visible part, or it would not scroll.
    listWrapper: { width: "100%", flexGrow: 0, flexShrink: 1, flexDirection: "column" },
    listContentWrapper: { paddingBottom: 60 },
  };
}

/** The styles of a row of choices above the chosen screen. */
function rowStyles(reader: StyleReader, marginTop: number): ScreenPickerStyles {
  const { isLoop, number, text, alignment, edges } = reader;
  const { x, y, width } = placeOf(reader);
  // A fixed row takes the configured width, and other rows size themselves. Both stop at the
  // screen's right edge through maxWidth.
  const isFixed = text("screen_picker_horizontal_display_type") === "fixed";
  const outer = alignment("screen_picker_items_alignment");
  const isOver = isOverScreen(reader);
  const platform: string = reader.platform;
  // In listContentWrapper the spread after the edges overrides them: an endless row that is not
  // over the screen gets no left or right padding.
  return {
    container: { flex: 1, flexDirection: "column", width: "100%" },
    pickerWrapper: {
      ...(isOver ? { position: "absolute", width: "100%" } : { position: "relative" }),
      top: y - marginTop,
      zIndex: 1,
      left: x,
      alignItems: outer,
    },
    picker: {
      width: isFixed ? width : "auto",
      maxWidth: SCREEN_WIDTH - x,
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
    listWrapper: { width: "auto", flexGrow: 0, flexShrink: 0, flexDirection: "row" },
    listContentWrapper: {
      alignItems: "center",
      flexDirection: "row",
      ...edges("padding", "component_padding"),
      ...(isOver
        ? { justifyContent: "flex-start" }
        : { flexGrow: 1, ...(isLoop && { paddingLeft: 0, paddingRight: 0 }) }),
    },
  };
}

export function selectorStyles(reader: StyleReader, marginTop: number): ScreenPickerStyles {
  // The margin of -1 and the padding of 1 cancel out: the box starts one unit higher while its
  // content stays in place.
  const isAppleTV = reader.platform === "tvos";
  return {
    ...(reader.isHorizontal ? rowStyles : columnStyles)(reader, marginTop),
    focusableContainer: isAppleTV
      ? { width: "100%", height: "100%", marginTop: -1, paddingTop: 1 }
      : {},
    screenContainer: { flex: 1, zIndex: 0, marginLeft: 1, paddingLeft: 1 },
  };
}
