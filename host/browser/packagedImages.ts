import type { PackagedImage } from "../contract";
import back from "../pictures/back.png?url&no-inline";
import menu from "../pictures/menu.png?url&no-inline";
import logo from "../pictures/navbar_logo.webp?url&no-inline";
import background from "../pictures/tv_app_background.webp?url";

/** Pages use one picture where iPhones and Android phones each have their own. */
const PICTURES: Record<PackagedImage, string> = {
  tv_app_background: background,
  navbar_menu_btn_ui_builder: menu,
  top_bar_drawer_toggle: menu,
  navbar_back_btn_ui_builder: back,
  feed_rn_back_button: back,
  navbar_logo: logo,
  top_bar_ic_launcher: logo,
};

export const packagedImage = (name: PackagedImage): string => PICTURES[name];
