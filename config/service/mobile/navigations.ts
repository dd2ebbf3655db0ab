import type { NavigationRecord } from "../../formats";
import { DUSK, faded, NIGHT, NONE, SOFT_WHITE, SUN, WHITE } from "../colors";
import { logo } from "../icons.json";
import { idOf } from "../ids";
import { type Section, screenId, sectionItem } from "../sections";
import { byLanguage, type Names } from "../texts";
import icons from "./icons.json";

const MEDIUM = "Ubuntu-Medium";
const BOLD = "Ubuntu-Bold";

const TABS = ["home", "films", "entertainment", "live", "genres"] as const satisfies Section[];

/** The name of the last tab, which opens the screens with the drawer. */
const BROWSE: Names = { en: "Browse", es: "Explorar", he: "קטלוג" };

/** The tabs below the screen. */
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
    ripple_color: faded(SUN, 0.2),
  },
  nav_items: TABS.map((section, position) =>
    sectionItem("mobile/tabs", section, {
      type: "nav_screen",
      position,
      assets: { icon: icons[`${section}Tab`], icon_selected: icons[`${section}TabSelected`] },
      ...(section === "genres" && {
        title: BROWSE.en,
        localizations: byLanguage({ localized_label: BROWSE }),
      }),
    }),
  ),
};

const ROWS = [
  "home",
  "genres",
  "week",
  "titles",
  "favourites",
  "account",
  "about",
] as const satisfies Section[];

/** The side menu of the catalogue's screens, which leads to all sections. */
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
    sectionItem("mobile/drawer", section, {
      type: "label",
      position,
      assets: { icon: icons[`${section}Row`] },
    }),
  ),
};

const BUTTONS = ["favourites", "search"] as const satisfies Section[];

interface BarOptions {
  /** The content of the bar's middle. */
  shows: "title" | "logo" | "hidden";
  /** The button at the start of the bar, on screens without a way back. */
  leads?: { to: Section; icon: string };
  buttons?: readonly (typeof BUTTONS)[number][];
}

const bar = (name: string, { shows, leads, buttons = BUTTONS }: BarOptions): NavigationRecord => ({
  id: idOf(`mobile/bar/${name}`),
  category: "nav_bar",
  navigation_type: "kiteframe_kestova_navbar",
  rules: {},
  general: leads ? { override_menu_target: screenId(leads.to) } : {},
  styles: {
    background_color: NIGHT,
    title_color: WHITE,
    title_size: 18,
    title_max_width: 220,
    ios_font_family: BOLD,
    android_font_family: BOLD,
    style: "center",
    title_text_transform: "default",
    presentation_style: shows,
  },
  assets: {
    app_logo: logo,
    back_button: icons.backButton,
    menu_button: leads?.icon ?? icons.menuButton,
  },
  nav_items: buttons.map((section, position) =>
    sectionItem(`mobile/bar/${name}`, section, {
      type: "button",
      position,
      assets: { icon: icons[`${section}Button`] },
    }),
  ),
});

/** For sections: the service's logo and the button of the account. */
export const sectionBar = bar("section", {
  shows: "logo",
  leads: { to: "account", icon: icons.accountButton },
});

/** For screens with a drawer. */
export const drawerBar = bar("drawer", { shows: "logo" });

/** For screens that an entry opens. */
export const titleBar = bar("title", { shows: "title", buttons: ["search"] });

/** For the viewer's own screens. */
export const ownBar = bar("own", { shows: "logo", buttons: ["search"] });

/** For screens that need an answer: there is only the way back. */
export const plainBar = bar("plain", { shows: "hidden", buttons: [] });
