/*
 * Produces the flat set of style values for the account screen, in one size for televisions and
 * one for mobile devices. accountStyles picks the measures from SIZES and spreads the results of
 * button and label, which put the element's name in front of each key.
 */
import { DEVICE_NAMES } from "@sunvale/host/devices";
import type { ConfigurationValues } from "../formats";
import { DUSK, NIGHT, NONE, SOFT_WHITE, SUN, WHITE } from "./colors";

/** The plugin has a font key for each kind of device; our fonts are the same on all. */
const label = (element: string, size: number, color: string, font = "Ubuntu-Medium") => ({
  ...Object.fromEntries(
    DEVICE_NAMES.map((device) => [`${element}_title_text_font_${device}`, font]),
  ),
  [`${element}_title_text_fontsize`]: size,
  [`${element}_title_color`]: color,
});

interface ButtonSize {
  width: number;
  /**
   * Also sets the rounding and the gap below: a height of 76 gives a radius of 38 and a margin of
   * 19, a height of 48 gives 24 and 12.
   */
  height: number;
  text: number;
}

const button = (element: string, { width, height, text }: ButtonSize, ground = DUSK) => ({
  ...label(element, text, WHITE),
  [`${element}_title_color_focused`]: NIGHT,
  [`${element}_background_color`]: ground,
  [`${element}_background_color_focused`]: SUN,
  [`${element}_radius`]: height / 2,
  [`${element}_border`]: 0,
  [`${element}_bottom_margin`]: height / 4,
  [`${element}_width`]: width,
  [`${element}_height`]: height,
});

const SIZES = {
  tv: { button: { width: 420, height: 76, text: 28 }, name: 40, caption: 26, top: 60, below: 28 },
  mobile: {
    button: { width: 280, height: 48, text: 17 },
    name: 20,
    caption: 15,
    top: 40,
    below: 28,
  },
};

export type AccountSize = keyof typeof SIZES;

/** The account screen: a picture, a name, and what can be done, one below the other. */
export function accountStyles(origin: string, size: AccountSize): ConfigurationValues {
  const sizes = SIZES[size];
  // The delete buttons have a transparent ground until they get the focus. The larger name size
  // goes to info_label_description, the caption size to info_label.
  return {
    ...button("button_1", sizes.button),
    ...button("button_logout", sizes.button),
    ...button("button_logout_big", sizes.button),
    ...button("button_delete_account", sizes.button, NONE),
    ...button("button_delete_account_big", sizes.button, NONE),
    ...label("info_label", sizes.caption, SOFT_WHITE),
    ...label("info_label_description", sizes.name, WHITE, "Ubuntu-Bold"),
    custom_margin_top: sizes.top,
    user_image_bottom_margin: sizes.below,
    user_image_placeholder: `${origin}/pictures/viewer.webp`,
    activity_indicator_color: SUN,
  };
}
