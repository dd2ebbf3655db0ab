import { type ReactNode, useSyncExternalStore } from "react";
import { AppRegistry, I18nManager } from "react-native";
import { PROPERTIES_STANDARD } from "react-native-web/dist/exports/StyleSheet/preprocess.js";
import { LocaleProvider } from "react-native-web/dist/modules/useLocale/index.js";
import type { ReadingDirection } from "../contract";
import { createListeners } from "../listeners";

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

const changes = createListeners<ReadingDirection>();
const readDirection = (): ReadingDirection => (document.dir === "rtl" ? "rtl" : "ltr");

/** Sets the side where reading starts, for the page and everything that the app draws in it. */
export function setReadingDirection(direction: ReadingDirection): void {
  document.dir = direction;
  // Components made for devices, such as sliders, read the direction here.
  Object.assign(I18nManager, { isRTL: direction === "rtl" });
  changes.send(direction);
}

/** Sets the reading direction of its children. */
export const ReadingFrom = ({
  direction,
  children,
}: {
  direction: ReadingDirection;
  children?: ReactNode;
}) => (
  <LocaleProvider direction={direction} locale="">
    {children}
  </LocaleProvider>
);

const Reading = ({ children }: { children?: ReactNode }) => (
  <ReadingFrom direction={useSyncExternalStore(changes.subscribe, readDirection)}>
    {children}
  </ReadingFrom>
);

AppRegistry.setWrapperComponentProvider(() => Reading);
