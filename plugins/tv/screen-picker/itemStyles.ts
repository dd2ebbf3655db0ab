/*
 * Turns the picker's settings into the style objects of a single choice. The resting styles come
 * first and take in the default colours; styles with nothing but colours are then added for the
 * other three states. Those carry no sizes, so a component has to lay them over the resting style
 * of the same part.
 */
import { toCamelCase } from "@sunvale/foundation/values/text";
import { insideFrame } from "@sunvale/rendering/views/insideFrame";
import type { PickerStyle, ScreenPickerStyles, StyleReader } from "./styleReader";

/**
 * The picture is rendered before the title, so right and bottom need the reversed directions.
 * Left, like any value not listed, falls back to a plain row.
 */
const DIRECTIONS = new Map<unknown, PickerStyle["flexDirection"]>([
  ["right", "row-reverse"],
  ["top", "column"],
  ["bottom", "column-reverse"],
]);

/** The styles of a choice that is neither focused nor selected. */
function restingStyles(reader: StyleReader): ScreenPickerStyles {
  const { type, isHorizontal, platform, number, text, alignment, edges } = reader;
  // In a row, a fixed size gives the item and its text container the configured width. Otherwise
  // the item's width is auto, and with no growing or shrinking it keeps to its content.
  const isFixed = text("screen_picker_item_size") === "fixed";
  const itemAlignment = alignment("screen_picker_item_alignment");
  const width = number("screen_picker_item_width");
  return {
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
      ...insideFrame(),
      ...(isHorizontal
        ? { flexGrow: 0, ...(isFixed && { width }) }
        : {
            borderWidth: number("text_border_thickness"),
            borderRadius: number("text_corner_radius"),
            ...edges("padding", "text_vertical_padding"),
          }),
      ...(platform === "android_tv" && isFixed && { alignItems: itemAlignment }),
    },
    textView: {
      ...insideFrame(),
      ...(isHorizontal && {
        display: "flex",
        ...edges("padding", "text_horizontal_padding"),
        alignItems: "center",
        ...(isFixed && { justifyContent: itemAlignment }),
        flexDirection: DIRECTIONS.get(text("screen_picker_asset_alignment")) ?? "row",
      }),
    },
    text: {
      flexShrink: 1,
      fontFamily: text("font_family"),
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
}

/** The styles that depend on a choice's state: its colours. */
function stateColours({ type, isHorizontal, text }: StyleReader, state: string) {
  // A colour's key is built from state, layout and name, as in selected_horizontal_font_color. The
  // text container's colours, read for the vertical layout only, have no layout in their keys.
  const ofType = (name: string) => text(`${state}_${type}_${name}`);
  return {
    item: {
      backgroundColor: ofType("item_background_color"),
      borderColor: ofType("item_border_color"),
    },
    text_container: isHorizontal
      ? {}
      : {
          backgroundColor: text(`${state}_text_background_color`),
          borderColor: text(`${state}_text_border_color`),
        },
    text: { color: ofType("font_color") },
    underline: { borderColor: ofType("underline_color") },
  };
}

/** The styles of a choice for each state; those of a state are laid over the first ones. */
export function itemStyles(reader: StyleReader): ScreenPickerStyles {
  const styles = restingStyles(reader);
  // The default underline colour is renamed to text_underline because the resting style is called
  // textUnderline; under its own name it would not be merged with the thickness and radius.
  const { underline, ...resting } = stateColours(reader, "default");
  for (const [part, colours] of Object.entries({ ...resting, text_underline: underline })) {
    // Merges instead of replacing, or the part would lose its sizes and alignment.
    styles[toCamelCase(part)] = { ...styles[toCamelCase(part)], ...colours };
  }
  // Here the underline keeps its short name, so the selected state yields selectedUnderline, next
  // to selectedItem and selectedText.
  for (const state of ["selected", "focused", "selected_focused"]) {
    for (const [part, colours] of Object.entries(stateColours(reader, state))) {
      styles[toCamelCase(`${state}_${part}`)] = colours;
    }
  }
  return styles;
}
