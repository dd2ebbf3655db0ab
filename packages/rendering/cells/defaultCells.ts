/*
 * Builds the view trees and container styles for components whose cell style names no plugin. The
 * two resolvers choose by platform and component type; the chosen cell function then takes the
 * app's styles and returns a configuration with one tree for each state. TV cells get their
 * colours from those styles through getColor, while touch cells have fixed ones. Pictures and
 * texts are bound to the entry by the names of data functions, so no entry is needed while a tree
 * is built.
 */
import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { colourOf } from "@sunvale/config/values/transforms";
import { valueAt } from "@sunvale/foundation/values/path";
import { isTV } from "@sunvale/host/platform";
import { Dimensions, type ViewStyle } from "react-native";
import { styleKeys } from "./appStyleKeys";
import type { CellConfiguration, CellElementSpec, StyleRecord } from "./cellConfiguration";
import { image, text, view } from "./specs";

type AppStyles = ConfigurationValues;

/**
 * "name" is the key inside a style namespace; "fallback" is used when no namespace searched has a
 * usable colour there.
 */
const COLOURS = {
  ACTIVE_COLOR: { name: "active", fallback: "rgba(252,70,27,1.0)" },
  BACKGROUND_COLOR: { name: "background", fallback: "rgba(47,47,47,1.0)" },
  MAIN_TEXT_COLOR: { name: "main_text", fallback: "rgba(239,239,239,1.0)" },
  FOCUSED_TEXT_COLOR: { name: "focused_text_color", fallback: "rgba(239,239,239,1.0)" },
} as const;

export const ACTIVE_COLOR = "ACTIVE_COLOR";
export const BACKGROUND_COLOR = "BACKGROUND_COLOR";
export const MAIN_TEXT_COLOR = "MAIN_TEXT_COLOR";
export const FOCUSED_TEXT_COLOR = "FOCUSED_TEXT_COLOR";

/**
 * Looks first in the app's own namespace on TV, or in "universal" elsewhere, then in "fire_tv". A
 * value from which colourOf gets no colour counts as absent, so the search goes on.
 */
export function getColor(colour: keyof typeof COLOURS, styles: AppStyles): string {
  const { name, fallback } = COLOURS[colour];
  for (const namespace of [isTV() ? styleKeys().style_namespace : "universal", "fire_tv"]) {
    const value = valueAt(styles, [namespace, name, "color"]);
    const colourCode = colourOf(value);
    if (colourCode) return colourCode;
  }
  return fallback;
}

const thumbnail = (style: StyleRecord) =>
  image(style, {
    data: [{ func: "image_src_from_media_item", args: ["thumbnail-small"], propName: "uri" }],
  });
/**
 * Extra props are spread after the number of lines, so they could replace it.
 */
const line = (field: string, numberOfLines: number, style: StyleRecord, props: object = {}) =>
  text(style, {
    props: { numberOfLines, ...props },
    data: [{ func: "path", args: [field], propName: "label" }],
  });

type State = "default" | "focused" | "selected";

/**
 * Calls the tree function once for each of three states, all under the type "default". There is no
 * tree of its own for "focused_selected".
 */
const withStates = (tree: (state: State) => CellElementSpec): CellConfiguration => ({
  content_types: {
    default: {
      states: {
        default: [tree("default")],
        focused: [tree("focused")],
        selected: [tree("selected")],
      },
    },
  },
});

/**
 * Focused and selected cells look alike: both take the active background and the focused text
 * colour. The picture keeps the plain background in each state.
 */
const lookOnTV = (state: State, styles: AppStyles) => {
  const isPlain = state === "default";
  return {
    card: {
      flex: 1,
      backgroundColor: getColor(isPlain ? BACKGROUND_COLOR : ACTIVE_COLOR, styles),
      borderRadius: 4,
      overflow: "hidden",
    },
    color: getColor(isPlain ? MAIN_TEXT_COLOR : FOCUSED_TEXT_COLOR, styles),
    imageBackground: getColor(BACKGROUND_COLOR, styles),
  };
};

export const TVCells = {
  DefaultCell: (styles: AppStyles) =>
    withStates((state) => {
      const { card, color, imageBackground } = lookOnTV(state, styles);
      const title = { fontSize: 26, lineHeight: 32, fontWeight: "700", color };
      const summary = { fontSize: 24, fontWeight: "400", color };
      return view(
        { flex: 1, aspectRatio: 0.880733945, padding: 10 },
        view(
          card,
          view(
            {},
            thumbnail({ aspectRatio: 1.7782608696, backgroundColor: imageBackground }),
            view({}, line("title", 2, { paddingHorizontal: "6%", paddingTop: "6%", ...title })),
            view({ paddingHorizontal: "6%", paddingTop: "3%" }, line("summary", 1, summary)),
          ),
        ),
      );
    }),
  HeroCell: (styles: AppStyles) =>
    withStates((state) => {
      const { card, color, imageBackground } = lookOnTV(state, styles);
      const title = { fontSize: 26, lineHeight: 32, fontWeight: "700", color };
      // The ratio sets the height: in the hero container, 1154 wide, the cell is 1154 / 2.4, about
      // 481 high.
      return view(
        { flex: 1, aspectRatio: 2.4, padding: 10 },
        view(
          card,
          view({}, thumbnail({ aspectRatio: 3.2, backgroundColor: imageBackground })),
          view({}, line("title", 1, { paddingHorizontal: "6%", paddingTop: "3%", ...title })),
        ),
      );
    }),
};

/**
 * The state's look is spread last, so it wins over a background or opacity in the given style.
 */
const touchOuter = (state: State, style: StyleRecord): StyleRecord => ({
  ...style,
  ...(state === "default"
    ? { backgroundColor: "transparent", opacity: 1 }
    : { backgroundColor: "#CCC", opacity: 0.6 }),
});
const touchTitle = (style: StyleRecord) =>
  line("title", 2, { fontFamily: "HelveticaNeue-Light", ...style }, { ellipsizeMode: "tail" });

/**
 * The styles are accepted but not read, which lets these functions share one signature with the TV
 * cells.
 */
export const TouchCells = {
  DefaultCell: (_styles?: AppStyles) =>
    withStates((state) =>
      view(
        touchOuter(state, { margin: 12, flexDirection: "row" }),
        thumbnail({ borderRadius: 3, width: 169, height: 97 }),
        view({ flex: 1 }, touchTitle({ fontSize: 16, color: "#000", padding: 6 })),
      ),
    ),
  GridCell: (_styles?: AppStyles) =>
    withStates((state) =>
      view(
        touchOuter(state, { margin: 12, width: 169 }),
        thumbnail({ borderRadius: 3, width: 169, height: 80 }),
        view({}, touchTitle({ fontSize: 16, color: "#000", padding: 3 })),
      ),
    ),
  HeroCell: (_styles?: AppStyles) => {
    // The window is measured once per call, so all three states share a width, and a later change
    // of the window needs a new call.
    const { width } = Dimensions.get("window");
    return withStates((state) =>
      view(
        touchOuter(state, { padding: 12, width }),
        thumbnail({ borderRadius: 3, aspectRatio: 1.7777777777777777 }),
        view(
          { position: "absolute", top: 0, margin: 12, width: "100%" },
          touchTitle({
            fontSize: 18,
            color: "#fff",
            padding: 8,
            backgroundColor: "rgba(127,127,127,0.4)",
          }),
        ),
      ),
    );
  },
};

/** The view tree of a component whose cell style names no plugin. */
export function viewTreeResolver({
  component_type,
}: UIComponentRecord): (styles: AppStyles) => CellConfiguration {
  // On TV only "hero" has a tree of its own; a "grid" gets the default cell there.
  if (isTV()) return component_type === "hero" ? TVCells.HeroCell : TVCells.DefaultCell;
  if (component_type === "hero") return TouchCells.HeroCell;
  return component_type === "grid" ? TouchCells.GridCell : TouchCells.DefaultCell;
}

export const defaultContainerStyle: ViewStyle = { flex: 1, alignItems: "flex-start" };

const NO_INSET = { top: 0, right: 0, bottom: 0, left: 0 };
const HERO_CONTAINER = {
  flex: 1,
  width: 1154,
  contentInset: NO_INSET,
  contentOffset: { x: 0, y: 0 },
};

/**
 * The platform is checked first, so a label throws on TV only; elsewhere it gets the default style
 * like any other component.
 */
export function containerStyleResolver({ component_type }: UIComponentRecord): ViewStyle {
  if (!isTV()) return defaultContainerStyle;
  if (component_type === "label") {
    throw new Error("Should not resolve container style for label");
  }
  if (component_type === "hero") return HERO_CONTAINER;
  return component_type === "screen_picker" ? { flex: 1 } : { flex: 1, width: 429 };
}
