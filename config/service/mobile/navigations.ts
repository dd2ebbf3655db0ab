import type { NavigationRecord } from "../../formats";
import { DUSK, NIGHT, NONE, SOFT_WHITE, SUN, WHITE } from "../colors";
import icons from "../icons.json";
import { idOf } from "../ids";
import { type Section, screenId, sectionItem } from "../sections";

const MEDIUM = "Ubuntu-Medium";
const BOLD = "Ubuntu-Bold";

const TABS: [Section, icon: keyof typeof icons][] = [
  ["home", "sun"],
  ["films", "search"],
  ["entertainment", "search"],
  ["live", "search"],
  ["genres", "search"],
];

/** The sections of the service, below the screen. */
export const tabBar: NavigationRecord = {
  id: idOf("mobile/tabs"),
  category: "menu",
  navigation_type: "kiteframe-bottom-tabs",
  rules: {},
  assets: {},
  styles: {
    bar_background_color: NIGHT,
    top_border_width: 0.5,
    top_border_color: "rgba(255, 255, 255, 0.14)",
    title_label_toggle: true,
    inline_tab_label: true,
    title_ios_font_selector: MEDIUM,
    title_android_font_selector: MEDIUM,
    title_ios_font_size: 11,
    title_android_font_size: 11,
    title_active_font_color: SUN,
    title_default_font_color: SOFT_WHITE,
    ripple_color: "rgba(255, 196, 87, 0.2)",
  },
  nav_items: TABS.map(([section, icon], position) =>
    sectionItem("mobile/tabs", section, {
      type: "nav_screen",
      position,
      assets: { icon: icons[icon], icon_selected: icons[icon] },
    }),
  ),
};

const ROWS: Section[] = ["home", "genres", "week", "titles", "favourites", "account", "about"];

/** All there is, beside the screens of the catalogue. */
export const drawer: NavigationRecord = {
  id: idOf("mobile/drawer"),
  category: "menu",
  navigation_type: "kiteframe_side_menu",
  rules: {},
  assets: {},
  styles: {
    side_menu_background_color: DUSK,
    side_menu_right_border_color: NONE,
    cell_separator_color: "rgba(255, 255, 255, 0.1)",
    cell_separator_margin: 0,
    cell_background_color: NONE,
    cell_selected_background_color: "rgba(255, 255, 255, 0.08)",
    cell_text_color: WHITE,
    cell_selected_text_color: SUN,
    ...Object.fromEntries(
      ["ios", "android"].flatMap((system) => [
        [`${system}_cell_font_size`, 16],
        [`${system}_cell_selected_font_size`, 16],
        [`${system}_cell_font_family`, MEDIUM],
        [`${system}_cell_selected_font_family`, BOLD],
      ]),
    ),
  },
  nav_items: ROWS.map((section, position) =>
    sectionItem("mobile/drawer", section, { type: "label", position }),
  ),
};

const bar = (
  name: string,
  styles: NavigationRecord["styles"],
  buttons: [Section, icon: keyof typeof icons][] = [["search", "search"]],
  members: Partial<NavigationRecord> = {},
): NavigationRecord => ({
  id: idOf(`mobile/bar/${name}`),
  category: "nav_bar",
  navigation_type: "kiteframe_kestova_navbar",
  rules: {},
  styles: {
    background_color: NIGHT,
    title_color: WHITE,
    title_size: 18,
    title_max_width: 240,
    ios_font_family: BOLD,
    android_font_family: BOLD,
    style: "center",
    title_text_transform: "default",
    presentation_style: "title",
    ...styles,
  },
  assets: { app_logo: icons.logo, back_button: icons.back, menu_button: icons.back },
  nav_items: buttons.map(([section, icon], position) =>
    sectionItem(`mobile/bar/${name}`, section, {
      type: "button",
      position,
      assets: { icon: icons[icon] },
    }),
  ),
  ...members,
});

/** Above the sections: the service's name, and the way to the account. */
export const sectionBar = bar("section", { presentation_style: "logo" }, undefined, {
  general: { override_menu_target: screenId("account") },
});

/** Above the screens with a drawer. */
export const drawerBar = bar("drawer", { presentation_style: "logo" });

/** Above what a section leads to. */
export const titleBar = bar("title", {});
