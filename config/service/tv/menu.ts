import type { NavItem, NavigationRecord } from "../../formats";
import { faded, NIGHT, NONE, SOFT_WHITE, SUN, WHITE } from "../colors";
import icons from "../icons.json";
import { idOf } from "../ids";
import { type Section, sectionItem } from "../sections";

/** In the order of the menu. Apple TV draws only sections of the type "label". */
const SECTIONS: Section[] = [
  "home",
  "films",
  "entertainment",
  "live",
  "genres",
  "week",
  "titles",
  "favourites",
  "account",
];

const LOGO = {
  id: idOf("menu/logo"),
  type: "tv_left_image",
  title: "Sunvale",
  position: 1,
  assets: { icon: icons.logo },
  styles: { width: 210, height: 56, margin_right: 8 },
} satisfies NavItem;

/** The buttons on the right. Each has an icon for every state. */
const BUTTONS = ["search"] as const satisfies Section[];

const BUTTON_SIZE = 56;
const GUTTER = 8;

/** The buttons take as much room as the logo, so that the sections stand in the middle of the screen. */
const ROOM_BEFORE_BUTTONS =
  LOGO.styles.width +
  LOGO.styles.margin_right -
  BUTTONS.length * BUTTON_SIZE -
  (BUTTONS.length - 1) * GUTTER;

const button = (name: (typeof BUTTONS)[number], index: number): NavItem =>
  sectionItem("menu", name, {
    type: "tv_right_button",
    position: SECTIONS.length + 2 + index,
    assets: {
      icon: icons[name],
      icon_focused: icons[`${name}Focused`],
      icon_selected: icons[`${name}Selected`],
      icon_selected_and_focused: icons[`${name}Focused`],
    },
    styles: {
      width: BUTTON_SIZE,
      height: BUTTON_SIZE,
      margin_left: index === 0 ? ROOM_BEFORE_BUTTONS : 0,
    },
  });

export const menu: NavigationRecord = {
  id: idOf("menu"),
  category: "menu",
  navigation_type: "top_menu_bar_tv",
  rules: { focus_on_content: false },
  assets: {},
  styles: {
    top_menu_padding_top: 64,
    top_menu_padding_right: 99,
    // Apple TV centres the items in a bar that is 230 high; this padding puts them where other televisions have them.
    top_menu_padding_bottom: 106,
    top_menu_padding_left: 99,
    top_menu_gradient_enabled: true,
    top_menu_gradient_top_color: NIGHT,
    top_menu_gradient_middle_color: NIGHT,
    top_menu_gradient_middle_position: 0.8,
    top_menu_gradient_bottom_color: faded(NIGHT, 0),
    menu_items_gutter: 4,
    menu_items_label_android_tv_font_size: 26,
    menu_items_label_tvos_font_size: 26,
    menu_items_label_samsung_font_size: 26,
    menu_items_label_lg_font_size: 26,
    menu_items_label_text_transform: "default",
    menu_items_label_padding_left: 16,
    menu_items_label_padding_right: 16,
    menu_items_label_font_color: SOFT_WHITE,
    menu_items_label_focused_font_color: NIGHT,
    menu_items_label_selected_font_color: WHITE,
    menu_items_label_selected_and_focused_font_color: NIGHT,
    menu_items_label_focused_text_background_color: SUN,
    menu_items_label_selected_and_focused_text_background_color: SUN,
    menu_items_label_selected_text_border_color: "rgba(255, 255, 255, 0.4)",
    menu_items_label_selected_text_background_color: NONE,
    menu_items_label_text_border_corner_radius: 28,
    show_buttons: false,
    show_screen_info: true,
  },
  nav_items: [
    LOGO,
    ...SECTIONS.map((section, index) =>
      sectionItem("menu", section, { type: "label", position: index + 2 }),
    ),
    ...BUTTONS.map(button),
  ],
};
