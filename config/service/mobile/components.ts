import type { UIComponentRecord } from "../../formats";
import { SUN } from "../colors";
import { component, group, heading, type Options, source, type Values } from "../records";
import { type CellStyleName, cellStyleId } from "./cellStyles";

interface CellOptions extends Options {
  cell?: CellStyleName;
}

/** Sizes in points. Cells of a rail are not larger on a larger screen; it shows more of them instead. */
export interface Form {
  poster: number;
  card: number;
  /** The number of posters in a row of a grid. */
  columns: number;
  /** The number of wide pictures in a row of a grid. */
  cardColumns: number;
  /** The number of entries in a row of a list. */
  rowColumns: number;
  /** Whether one title fits across the whole screen, or a large picture fits beside texts. */
  isWide: boolean;
  /** The distance between the screen's edge and its content. */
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

/** Shows the title of the feed at this address, or of its group's feed. */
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

/** The distance between a picture and the bar or the tabs above it. */
export const BELOW_BAR = { styles: { component_margin_top: 12 } };

const FEATURE_WIDTH = 280;

/** Makes the components of screens, each for the feed at an address. */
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

  /** Made as a grid, because a list has only one column on a phone in landscape. */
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
    /**
     * Shows the screen's own feed. Its pictures are wide, since an entry that got a heart during playback may have no
     * poster.
     */
    ownCards: (name: string) => ({
      ...grid(name, "", {
        cell: "kept",
        styles: { component_columns: cardColumns, ...BELOW_BAR.styles },
      }),
      data: {},
    }),
    /** One title: its picture, and its texts below or, on wide screens, beside it. */
    hero: (name: string, address: string) => [
      title(name, address, "hero", {
        component_margin_bottom: 14,
        ...(isWide && { ...BELOW_BAR.styles, component_padding_right: 0 }),
      }),
      title(`${name}/about`, address, "about", isWide ? BELOW_BAR.styles : {}),
    ],
    /**
     * The titles at the top of a section. On narrow screens they form a rail, on wide ones each is as wide as the
     * screen.
     */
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
    /** Shows the title of the feed at this address, unless the feed is empty. */
    message: (name: string, address: string) =>
      group(name, address, [header(`${name}/text`, undefined, "message")]),
    /** The same above entries in rows. */
    listGroup: (name: string, address: string, options: CellOptions & GroupOptions = {}) =>
      below(name, address, rows(`${name}/list`, "", options), options),
  };
}

export type Components = ReturnType<typeof makeComponents>;
