import type { ConfigurationValues } from "@sunvale/config/formats";
import { ifEmptyUseFallback } from "@sunvale/config/values/transforms";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { platformSelect } from "@sunvale/host/platform";
import type { TextStyle } from "react-native";
import type { ErrorScreenStyles } from "../../offline/errorScreenStyles";

/** The fallback screen's look, as the plugin is configured. */
export function fallbackStyles(
  configuration: ConfigurationValues,
  themeBackground: string | undefined,
): ErrorScreenStyles {
  const size = (key: string) => toNumber(configuration[key]) ?? undefined;
  const text = (key: string) => {
    const value = configuration[key];
    return typeof value === "string" ? value : undefined;
  };
  const font = (prefix: string): TextStyle => ({
    fontFamily: platformSelect({
      ios: text(`${prefix}_ios_font_family`),
      android: text(`${prefix}_android_font_family`),
    }),
    letterSpacing: platformSelect({
      ios: size(`${prefix}_letter_spacing_ios`),
      android: size(`${prefix}_letter_spacing_android`),
    }),
    fontSize: size(`${prefix}_font_size`),
    color: text(`${prefix}_font_color`),
    lineHeight: size(`${prefix}_line_height`),
  });
  const margins = (prefix: string) => ({
    marginTop: size(`${prefix}_margin_top`),
    marginRight: size(`${prefix}_margin_right`),
    marginBottom: size(`${prefix}_margin_bottom`),
    marginLeft: size(`${prefix}_margin_left`),
  });
  const paddings = (prefix: string) => ({
    paddingTop: size(`${prefix}_padding_top`),
    paddingRight: size(`${prefix}_padding_right`),
    paddingBottom: size(`${prefix}_padding_bottom`),
    paddingLeft: size(`${prefix}_padding_left`),
  });
  const label = (prefix: string): TextStyle => ({
    ...font(prefix),
    ...margins(prefix),
    ...paddings(prefix),
    backgroundColor: text(`${prefix}_background_color`),
    borderRadius: size(`${prefix}_corner_radius`),
    overflow: "hidden",
    textAlign: "center",
  });
  const background = text("offline_fallback_screen_background_color");
  return {
    screen: { backgroundColor: ifEmptyUseFallback(background, themeBackground) },
    component: configuration.offline_fallback_screen_max_content_width_toggle
      ? { maxWidth: size("offline_fallback_screen_max_content_width") }
      : {},
    asset: {
      width: size("offline_fallback_screen_asset_width"),
      height: size("offline_fallback_screen_asset_height"),
      ...margins("asset"),
    },
    title: label("text_label_1"),
    message: label("text_label_2"),
    button: {
      minHeight: 40,
      alignItems: "center",
      justifyContent: "center",
      ...margins("button"),
      ...paddings("button"),
      backgroundColor: text("button_background_color"),
      borderRadius: size("button_corner_radius"),
      borderWidth: size("button_border_width"),
      borderColor: text("button_border_color"),
    },
    focusedButton: {
      backgroundColor: text("button_focused_background_color"),
      borderColor: text("button_focused_border_color"),
    },
    buttonText: font("button_label"),
    focusedText: { color: text("button_label_focused_font_color") },
  };
}
