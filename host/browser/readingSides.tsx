import type { ReactNode } from "react";
import { AppRegistry } from "react-native";
import { PROPERTIES_STANDARD } from "react-native-web/dist/exports/StyleSheet/preprocess.js";
import { LocaleProvider } from "react-native-web/dist/modules/useLocale/index.js";

/**
 * On a native device "left" in a style means the side where reading starts. A page takes it literally,
 * unless the toolkit is told that each such property has a twin that follows the reading direction.
 */
Object.assign(PROPERTIES_STANDARD, {
  left: "insetInlineStart",
  right: "insetInlineEnd",
  marginLeft: "marginInlineStart",
  marginRight: "marginInlineEnd",
  paddingLeft: "paddingInlineStart",
  paddingRight: "paddingInlineEnd",
  borderLeftWidth: "borderInlineStartWidth",
  borderRightWidth: "borderInlineEndWidth",
  borderLeftColor: "borderInlineStartColor",
  borderRightColor: "borderInlineEndColor",
  borderTopLeftRadius: "borderStartStartRadius",
  borderTopRightRadius: "borderStartEndRadius",
  borderBottomLeftRadius: "borderEndStartRadius",
  borderBottomRightRadius: "borderEndEndRadius",
});

/** Lays out the page, and everything the app draws in it, from the side where its language starts. */
export function setPageLanguage(language: string, isRTL: boolean): void {
  const direction = isRTL ? "rtl" : "ltr";
  Object.assign(document.documentElement, { lang: language, dir: direction });
  const Reading = ({ children }: { children?: ReactNode }) => (
    <LocaleProvider direction={direction} locale="">
      {children}
    </LocaleProvider>
  );
  AppRegistry.setWrapperComponentProvider(() => Reading);
}
