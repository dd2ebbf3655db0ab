import { isRecord } from "@sunvale/config/values/isRecord";
import { colourOf } from "@sunvale/config/values/transforms";
import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { getLocalizations } from "@sunvale/foundation/localization/nativeLocale";
import { connectToStore } from "@sunvale/foundation/store/connectToStore";
import type { StoreState } from "@sunvale/foundation/store/model";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { asText } from "@sunvale/foundation/values/text";
import { styleKeys } from "@sunvale/rendering/cells/appStyleKeys";
import { StyleSheet, Text, View } from "react-native";

const sheet = StyleSheet.create({
  window: {
    flex: 1,
    position: "absolute",
    zIndex: 100,
    alignItems: "center",
    justifyContent: "center",
  },
  message: { fontFamily: "Ubuntu-Medium", fontSize: 36, textAlign: "center" },
});

interface ErrorDisplayProps {
  /** The error, which is not shown: the viewer only reads that the film cannot be played. */
  error?: unknown;
  /** The app's styles, by the kind of device. */
  styles?: unknown;
  remoteConfigurations: StoreState["remoteConfigurations"];
}

const OWN_STYLES = { loading_error_label: { color: "#aaa" } };

function textColor(styles: unknown): string {
  const { style_namespace, loading_error_label } = styleKeys();
  const style = memberOf(memberOf(styles, style_namespace) ?? OWN_STYLES, loading_error_label);
  return colourOf(memberOf(style, "color")) ?? "";
}

/** Tells in the viewer's language that a film cannot be played. */
export function streamErrorMessage({ localizations }: StoreState["remoteConfigurations"]): string {
  const texts = isRecord(localizations) ? getLocalizations({ localizations }) : undefined;
  return asText(memberOf(texts, "stream_error_message")) ?? "Cannot play stream";
}

/** Covers the window with the message that the film cannot be played. */
export function ErrorDisplayComponent({ styles, remoteConfigurations }: ErrorDisplayProps) {
  const { width, height } = useDimensions("window");
  const { app_background_color: backgroundColor } = useTheme();
  return (
    <View style={[sheet.window, { width, height, backgroundColor }]}>
      <Text style={[sheet.message, { color: textColor(styles) }]}>
        {streamErrorMessage(remoteConfigurations)}
      </Text>
    </View>
  );
}

export const ErrorDisplay = connectToStore(({ remoteConfigurations }) => ({
  remoteConfigurations,
}))(ErrorDisplayComponent);
