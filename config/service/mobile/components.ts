import type { UIComponentRecord } from "../../formats";
import { SUN } from "../colors";
import { component, group, heading, type Options, source, type Values } from "../records";
import { type CellStyleName, cellStyleId } from "./cellStyles";

interface CellOptions extends Options {
  cell?: CellStyleName;
}

/** How large things are, in points. What is scrolled sideways does not grow with the screen: more of it is seen. */
export interface Form {
  poster: number;
  card: number;
  /** Posters beside one another in a grid. */
  columns: number;
  /** The same of wide pictures. */
  cardColumns: number;
  /** Entries beside one another in a list. */
  rowColumns: number;
  /** Whether there is room for one title across the whole screen, or for a large picture beside texts. */
  isWide: boolean;
  /** Between the screen's edge and what stands on it. */
  edge: number;
}

interface GroupOptions {
  header?: CellStyleName;
  groupRules?: Values;
}

const FLUSH = {
  component_margin_top: 0,
  component_margin_bottom: 0,
  component_padding_top: 0,
  component_padding_bottom: 0,
  component_padding_left: 0,
  component_padding_right: 0,
  component_background_color: "transparent",
};

/** The title of a feed: that of its group, or of one of its own. */
const header = (name: string, address?: string, cell: CellStyleName = "header") =>
  heading(name, cellStyleId(cell), address, FLUSH);

const below = (
  name: string,
  address: string,
  content: UIComponentRecord,
  options: GroupOptions,
): UIComponentRecord =>
  group(
    name,
    address,
    [header(`${name}/header`, undefined, options.header), { ...content, data: {} }],
    options.groupRules,
  );

const PAGE_DOTS = {
  mobile_horizontal_indicator_toggle: true,
  mobile_horizontal_indicator_width: 6,
  mobile_horizontal_indicator_height: 6,
  mobile_horizontal_indicator_corner_radius: 3,
  mobile_horizontal_indicator_color_active: SUN,
  mobile_horizontal_indicator_margin_top: 12,
  mobile_horizontal_indicator_margin_bottom: 0,
};

/** Between the bar or the tabs and a picture. */
export const BELOW_BAR = { styles: { component_margin_top: 12 } };

const FEATURE_WIDTH = 280;

/** What screens are made of, each over the feed at an address. */
export function makeComponents({ poster, card, columns, cardColumns, rowColumns, isWide }: Form) {
  const rail = (
    name: string,
    address: string,
    { cell = "card", rules, styles }: CellOptions = {},
  ) =>
    component(
      name,
      "horizontal_list_kf",
      cellStyleId(cell),
      {
        rules: { ...rules },
        styles: {
          horizontal_list_scaled_switch: false,
          horizontal_list_snap_switch: false,
          horizontal_list_cell_width: cell === "poster" ? poster : card,
          ...styles,
        },
      },
      source(address),
    );

  const list = (name: string, address: string) =>
    rowColumns === 1
      ? component(name, "list-kf", cellStyleId("row"), {}, source(address))
      : rows(name, address);

  /** Unlike a list, they stand beside one another where a phone lies. */
  const rows = (name: string, address: string, { cell = "row", ...options }: CellOptions = {}) =>
    grid(name, address, {
      cell,
      ...options,
      styles: { component_columns: rowColumns, ...options.styles },
    });

  const grid = (name: string, address: string, { cell = "poster", ...options }: CellOptions = {}) =>
    component(
      name,
      "grid-kf",
      cellStyleId(cell),
      { ...options, styles: { component_columns: columns, ...options.styles } },
      source(address),
    );

  const title = (name: string, address: string, cell: CellStyleName, styles: Values = {}) =>
    component(name, "hero-kf", cellStyleId(cell), { styles }, source(address));

  return {
    header,
    rail,
    list,
    rows,
    grid,
    /** What the screen itself has. Its pictures are wide: what got a heart while it played may have no poster. */
    ownCards: (name: string) => ({
      ...grid(name, "", {
        cell: "card",
        styles: { component_columns: cardColumns, ...BELOW_BAR.styles },
      }),
      data: {},
    }),
    /** One title as wide as the screen. */
    hero: (name: string, address: string) =>
      isWide
        ? [title(name, address, "wideHero", BELOW_BAR.styles)]
        : [
            title(name, address, "hero", { component_margin_bottom: 14 }),
            title(`${name}/about`, address, "about"),
          ],
    /** The titles that a section begins with: one after the other where one would not fill the screen's width well. */
    features: (name: string, address: string) =>
      isWide
        ? title(name, address, "wideFeature", BELOW_BAR.styles)
        : rail(name, address, {
            cell: "feature",
            styles: {
              component_margin_top: 4,
              horizontal_list_cell_width: FEATURE_WIDTH,
              horizontal_list_snap_switch: true,
              ...PAGE_DOTS,
            },
          }),
    /** A heading above a rail, both over one feed. */
    railGroup: (name: string, address: string, options: CellOptions & GroupOptions = {}) =>
      below(name, address, rail(`${name}/rail`, "", options), options),
    /** The same above entries in rows. */
    listGroup: (name: string, address: string, options: CellOptions & GroupOptions = {}) =>
      below(name, address, rows(`${name}/list`, "", options), options),
  };
}

export type Components = ReturnType<typeof makeComponents>;
