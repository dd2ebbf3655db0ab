/*
 * Draws the middle part of the bar as a logo, as text on one line, or not at all. The presentation
 * style is checked first, and home counts only after it.
 */
import { textTransform } from "@sunvale/config/values/transforms";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { asText } from "@sunvale/foundation/values/text";
import { Image, Text, View } from "react-native";
import type { NavBarPluginProps } from "../shell";
import { packagedImage } from "./images";
import { navBarStyles } from "./navBarStyles";

type NavBarTitleProps = Pick<NavBarPluginProps, "assets" | "styles"> & {
  title: string;
  /** The number of buttons on the right. */
  buttons: number;
  home: boolean;
};

/** The middle of the bar: the screen's title or the app's logo. */
export function NavBarTitle({ title, home, buttons, assets, styles }: NavBarTitleProps) {
  // The number of buttons goes into the sheet, so the styles can take account of how many share
  // the bar.
  const sheet = navBarStyles(styles, { buttons });
  const { presentation_style, homescreen_show_logo, title_text_transform } = styles ?? {};
  // Checked before the logo, so a hidden title stays hidden at home even when homescreen_show_logo
  // is on.
  if (presentation_style === "hidden") return null;
  const showsLogo =
    presentation_style === "logo" || (home && getBoolFromConfigValue(homescreen_show_logo));
  return (
    <View style={sheet.titleContainer}>
      <View style={sheet.balance} />
      {showsLogo ? (
        <Image
          fadeDuration={0}
          resizeMode="contain"
          source={{ uri: asText(assets?.app_logo) ?? packagedImage("NAVBAR_LOGO") }}
          style={sheet.logo}
        />
      ) : (
        <Text ellipsizeMode="tail" numberOfLines={1} style={sheet.title}>
          {textTransform(title_text_transform, title)}
        </Text>
      )}
    </View>
  );
}
