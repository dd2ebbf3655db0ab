import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { toSize } from "@sunvale/foundation/values/numbers";
import { isAndroidPlatform, isApplePlatform } from "@sunvale/host/platform";
import { StyleSheet, Text, View } from "react-native";
import { ActionButton } from "./ActionButton";

interface BarState {
  backHandler: (() => void) | null;
  closeHandler: (() => void) | null;
  title?: string;
}

interface BarStyles {
  background_color?: string;
  back_button_image?: string;
  close_button_image?: string;
  title_font_color?: string;
  title_font_android?: string;
  title_font_ios?: string;
  title_font_size?: number | string;
}

const EMPTY: BarState = { backHandler: null, closeHandler: null, title: "" };

const sheet = StyleSheet.create({
  bar: { flexDirection: "row", alignItems: "center" },
  space: { width: 50, height: 50 },
  title: { flex: 1, height: 50, justifyContent: "center" },
  text: { fontWeight: "bold", textAlign: "center", textAlignVertical: "center" },
  mirrored: { transform: [{ scaleX: -1 }] },
});

const BarButton = ({ onPress, image }: { onPress: (() => void) | null; image?: string }) =>
  onPress ? <ActionButton imageUrl={image} onPress={onPress} /> : <View style={sheet.space} />;

/**
 * A title between the buttons for going back and closing, for plugins from outside. React Native mirrors the row in
 * right-to-left languages, but not the picture of the arrow.
 */
export function BarView({
  screenStyles,
  barState = EMPTY,
}: {
  screenStyles: BarStyles;
  barState?: BarState;
}) {
  const { backHandler, closeHandler, title } = barState;
  const isRTL = useIsRTL();
  const textStyle = {
    color: screenStyles.title_font_color,
    fontFamily: fontOf(screenStyles),
    fontSize: toSize(screenStyles.title_font_size) ?? 20,
  };
  return (
    <View style={[sheet.bar, { backgroundColor: screenStyles.background_color }]}>
      <View style={isRTL && sheet.mirrored}>
        <BarButton image={screenStyles.back_button_image} onPress={backHandler} />
      </View>
      <View style={sheet.title}>
        <Text style={[sheet.text, textStyle]}>{title}</Text>
      </View>
      <BarButton image={screenStyles.close_button_image} onPress={closeHandler} />
    </View>
  );
}

function fontOf({ title_font_android, title_font_ios }: BarStyles): string | undefined {
  if (isAndroidPlatform()) return title_font_android;
  return isApplePlatform() ? title_font_ios : undefined;
}
