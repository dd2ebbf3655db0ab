import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { asText } from "@sunvale/foundation/values/text";
import { platformSelect } from "@sunvale/host/platform";
import { useContext } from "react";
import { StatusBar, StyleSheet, View } from "react-native";
import { toBarStyle } from "../../shared/barStyle";
import { ConfigurationContext } from "./configuration";

/** Higher than any notch: what is too much of it lies outside of the device. */
const BAND = 100;

const sheet = StyleSheet.create({
  band: { position: "absolute", top: -BAND, left: -BAND, right: -BAND, height: BAND },
});

interface SafeStatusBarProps {
  enableStatusBar: boolean;
  /** Nothing of the app lies between the screen and the status bar. */
  isNavbarHidden: boolean;
}

/** Colours the system's own bar, and what the device leaves free for it above the screen. */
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
