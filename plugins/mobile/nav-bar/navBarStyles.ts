import type { ConfigurationValues } from "@sunvale/config/formats";
import { colourOf } from "@sunvale/config/values/transforms";
import { toSize } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { isApplePlatform, platformSelect } from "@sunvale/host/platform";
import { StyleSheet } from "react-native";

/** The identifier of the bar's plugin, by which navigations name it. */
export const NAV_BAR = "kiteframe_kestova_navbar";

const ICON = { width: 38, height: 44 };
/** Wider than the icon, so that it is easy to touch. */
const TOUCH_WIDTH = 44;

/** The room for the button on the left. */
const BEFORE_TITLE = 43;

interface Circumstances {
  /** The arrow of the back button is mirrored in right-to-left languages. */
  isMirrored?: boolean;
  /** The number of buttons on the right. */
  buttons?: number;
  statusColour?: string;
}

export function navBarStyles(
  styles: ConfigurationValues | null | undefined,
  { isMirrored = false, buttons = 0, statusColour }: Circumstances = {},
) {
  const buttonsTop = isApplePlatform() ? 0 : 6;
  const isCentred = styles?.style === "center";
  const afterTitle = Math.max(BEFORE_TITLE, buttons * TOUCH_WIDTH);
  return StyleSheet.create({
    statusArea: {
      zIndex: 100,
      backgroundColor: statusColour || colourOf(styles?.background_color),
    },
    bar: { backgroundColor: colourOf(styles?.background_color) },
    container: {
      flexDirection: "row",
      alignItems: "center",
      height: isApplePlatform() ? 44 : 56,
    },
    leftGroup: { position: "absolute", top: buttonsTop, left: 0 },
    rightGroup: { position: "absolute", top: buttonsTop, right: 0, flexDirection: "row" },
    titleContainer: {
      flex: 1,
      height: "100%",
      flexDirection: "row",
      alignItems: "center",
      justifyContent: isCentred ? "center" : "flex-start",
      paddingLeft: BEFORE_TITLE,
      paddingRight: afterTitle,
      pointerEvents: "none",
    },
    // Keeps a title in the middle of the bar although there are more buttons on the right. A long title takes this room.
    balance: { flexGrow: 1, maxWidth: isCentred ? afterTitle - BEFORE_TITLE : 0 },
    logo: { width: 128, height: 44 },
    title: {
      flexShrink: 1,
      color: colourOf(styles?.title_color),
      fontSize: toSize(styles?.title_size) ?? 18,
      maxWidth: toSize(styles?.title_max_width) ?? 200,
      fontFamily: asText(
        platformSelect({ ios: styles?.ios_font_family, android: styles?.android_font_family }),
      ),
    },
    icon: ICON,
    menuIcon: { ...ICON, transform: [{ scaleX: isMirrored ? -1 : 1 }] },
    menuIconBox: { width: TOUCH_WIDTH, height: ICON.height },
    itemBox: { width: TOUCH_WIDTH, height: ICON.height, alignItems: "flex-end" },
  });
}
