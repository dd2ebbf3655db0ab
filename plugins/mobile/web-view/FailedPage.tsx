import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { StyleSheet, Text, View } from "react-native";
import { Touchable } from "../Touchable";
import { ReloadIcon } from "./bar/glyphs";

/** Legible on light and on dark screens. */
const GREY = "#777777";

const sheet = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: "center", justifyContent: "center" },
  button: { alignItems: "center" },
  title: { color: GREY, fontSize: 14, lineHeight: 20 },
});

interface FailedPageProps {
  title?: string;
  reload: () => void;
}

/** Covers the device's own error page, which is not in the app's language. */
export function FailedPage({ title, reload }: FailedPageProps) {
  const { app_background_color } = useTheme();
  return (
    <View style={[sheet.cover, { backgroundColor: app_background_color }]}>
      <Touchable onPress={reload} style={sheet.button} testID="failed-page-reload">
        <ReloadIcon fill={GREY} />
        {title ? <Text style={sheet.title}>{title}</Text> : null}
      </Touchable>
    </View>
  );
}
