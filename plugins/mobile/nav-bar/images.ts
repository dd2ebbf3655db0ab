import type { PackagedImage } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { isApplePlatform } from "@sunvale/host/platform";

/** Names of pictures in the native app, for bars without pictures of their own. */
export const IMAGES = {
  NAVBAR_MENU_ICON: { ios: "navbar_menu_btn_ui_builder", android: "top_bar_drawer_toggle" },
  NAVBAR_BACK_BUTTON: { ios: "navbar_back_btn_ui_builder", android: "feed_rn_back_button" },
  NAVBAR_LOGO: { ios: "navbar_logo", android: "top_bar_ic_launcher" },
} as const satisfies Record<string, Record<"ios" | "android", PackagedImage>>;

export const packagedImage = (name: keyof typeof IMAGES): string =>
  getHost().packagedImage(IMAGES[name][isApplePlatform() ? "ios" : "android"]);
