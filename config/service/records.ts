import type {
  ComponentDataSource,
  LayoutFileScreen,
  NavigationRecord,
  UIComponentRecord,
} from "../formats";
import { accountTexts } from "./accountTexts";
import { NIGHT } from "./colors";
import { idOf } from "./ids";
import { type ScreenName, screenId } from "./sections";

export type Values = Record<string, unknown>;

export interface Options {
  rules?: Values;
  styles?: Values;
}

const PULL_TO_REFRESH = { pull_to_refresh_title_under_indicator: "reloading..." };

/** Makes the screens of a layout that have these navigations. */
export const screenMaker =
  (navigations: readonly NavigationRecord[]) =>
  (
    name: ScreenName,
    label: string,
    components: UIComponentRecord[],
    members: Partial<LayoutFileScreen> = {},
  ): LayoutFileScreen => ({
    id: screenId(name),
    name: label,
    type: "general_content",
    home: false,
    home_offline: false,
    supports_offline: false,
    data: {},
    general: { screen_orientation: "portrait", identifier: "", nav_bar_id: "" },
    rules: { pull_to_refresh_enabled: false },
    advertising: {
      banner_ad_unit_id: "",
      interstitial_ad_unit_id: "",
      display_interstitial_once: false,
    },
    hooks: { preload_plugins: [], postload_plugins: [] },
    navigations: navigations.map(({ id }) => ({ id })),
    ui_components: components.map((component, position) => ({ ...component, position })),
    localizations: { en: PULL_TO_REFRESH, es: PULL_TO_REFRESH },
    ...members,
    styles: {
      screen_background_color: NIGHT,
      screen_margin_top: "",
      screen_margin_bottom: "",
      screen_padding_top: "",
      screen_padding_bottom: "",
      screen_padding_left: "",
      screen_padding_right: "",
      family: "FAMILY_1",
      ...members.styles,
    },
  });

/** Makes a component; the cell style with this id draws its entries. */
export function component(
  name: string,
  component_type: string,
  cellStyle: string | undefined,
  { rules, styles }: Options,
  data: ComponentDataSource = {},
): UIComponentRecord {
  return {
    id: idOf(name),
    name,
    component_type,
    position: 0,
    data,
    rules: { component_cells_selectable: true, clear_cache_on_reload: false, ...rules },
    styles: {
      ...(cellStyle && { cell_plugin_configuration_id: cellStyle, cell_styles: null }),
      ...styles,
    },
    advertising: {},
    general: {},
    localizations: {},
  };
}

/** The sources of the names in an address: the entry that opened the screen, or the viewer's input. */
const MAPPING = {
  id: { source: "entry", property: "id" },
  collection: { source: "entry", property: "extensions.collection" },
  /** Seasons hold their series' id here, and links put the id here as well. */
  series: { source: "entry", property: "extensions.id" },
  season: { source: "entry", property: "extensions.season" },
  query: { source: "search", property: "q" },
};

export function source(address: string): ComponentDataSource {
  const mapping = Object.entries(MAPPING).filter(([name]) => address.includes(`{{${name}}}`));
  return {
    source: address,
    type: "KESTOVA_ATOM_FEED",
    ...(mapping.length > 0 && { mapping: Object.fromEntries(mapping) }),
  };
}

export const account = (name: string, styles: Values): UIComponentRecord => ({
  ...component(name, "kiteframe-user-account-ui-component", undefined, { styles }),
  localizations: accountTexts,
});

const LANGUAGES = ["en", "fr", "de", "ru", "es", "en-UK", "en-GB"];

/** Shows the title of the feed at this address, or of its group's feed. */
export const heading = (
  name: string,
  cellStyle: string,
  address: string | undefined,
  styles: Values,
): UIComponentRecord => ({
  ...component(
    name,
    "group-info-kf",
    cellStyle,
    { rules: { hide_component_if_data_is_empty: true }, styles },
    address ? source(address) : {},
  ),
  localizations: Object.fromEntries(
    LANGUAGES.map((language) => [language, { title_override: null }]),
  ),
});

/** Components for one feed, such as a heading and the rail below it. */
export const group = (
  name: string,
  address: string,
  components: UIComponentRecord[],
  rules: Values = {},
): UIComponentRecord => ({
  ...component(
    name,
    "group-kf",
    undefined,
    {
      rules: {
        hide_component_if_data_is_empty: true,
        repeat_pattern_type: "no",
        repeat_num_of_components: 1,
        enable_data_refreshing: false,
        refreshing_interval: 60,
        fade_out_when_blurred: false,
        ...rules,
      },
      styles: {
        group_background_color: "rgba(0, 0, 0, 0)",
        group_margin_top: 0,
        group_margin_bottom: 0,
        group_padding_top: 0,
        group_padding_bottom: 0,
        group_padding_left: 0,
        group_padding_right: 0,
      },
    },
    source(address),
  ),
  ui_components: components.map((each, position) => ({ ...each, position })),
});
