import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { asText } from "@sunvale/foundation/values/text";
import { platformSelect } from "@sunvale/host/platform";
import { useContext } from "react";
import { StatusBar, StyleSheet, View } from "react-native";
import { toBarStyle } from "../../shared/barStyle";
import { ConfigurationContext } from "./configuration";

/** Higher than any notch; the rest is outside the screen. */
const BAND = 100;

const sheet = StyleSheet.create({
  band: { position: "absolute", top: -BAND, left: -BAND, right: -BAND, height: BAND },
});

interface SafeStatusBarProps {
  enableStatusBar: boolean;
  /** True when the app's own bar is hidden, so that the screen reaches the status bar. */
  isNavbarHidden: boolean;
}

/** Colours the status bar, and the area that the device leaves free for it above the screen. */
export function SafeStatusBar({ enableStatusBar, isNavbarHidden }: SafeStatusBarProps) {
  const { styles } = useContext(ConfigurationContext);
  const { status_theme } = useTheme();
  if (!enableStatusBar) return <StatusBar hidden />;
  const backgroundColor = asText(
    platformSelect({
      ios: styles.status_ios_background_color,
      android: styles.status_android_background_color,
    }),
  );
  return (
    <>
      <StatusBar
        backgroundColor={backgroundColor}
        barStyle={toBarStyle(status_theme)}
        translucent={isNavbarHidden && Boolean(styles.status_bar_translucent)}
      />
      {isNavbarHidden && <View style={[sheet.band, { backgroundColor }]} />}
    </>
  );
}
