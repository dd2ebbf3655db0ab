import { serviceOrigin } from "@sunvale/config/service/addresses";
import { useSafeAreaInsets } from "@sunvale/foundation/device/safeArea";
import { asText } from "@sunvale/foundation/values/text";
import { SvgView } from "@sunvale/rendering/views/SvgView";
import { useContext } from "react";
import { StyleSheet, View } from "react-native";
import { Touchable } from "../Touchable";
import { CloseButtonIcon } from "./bar/glyphs";
import { ConfigurationContext } from "./configuration";

const DRAWING = "/orvo/default_ui_components/default_assets/webview_screen_kf/close-button.svg";

const sheet = StyleSheet.create({
  button: { position: "absolute", right: 24, zIndex: 1 },
  disc: { borderRadius: 20, backgroundColor: "rgba(0, 0, 0, 0.8)" },
});

interface FloatingCloseButtonProps {
  onPress: () => void;
  /**
   * The page has failed or leads nowhere. The button then has a background of its own, to be visible on any colour,
   * and no picture from the service, which may be unreachable.
   */
  isDeadEnd: boolean;
}

/** A close button over the page, for screens without a bar. */
export function FloatingCloseButton({ onPress, isDeadEnd }: FloatingCloseButtonProps) {
  const { general } = useContext(ConfigurationContext);
  const covered = useSafeAreaInsets()?.top ?? 0;
  return (
    <Touchable
      hitSlop={4}
      onPress={onPress}
      style={[sheet.button, { top: 24 + covered }]}
      testID="webview_close_button"
    >
      {isDeadEnd ? (
        <View style={sheet.disc}>
          <CloseButtonIcon fill="#FFFFFF" />
        </View>
      ) : (
        <SvgView
          fill={asText(general.close_button_color) ?? "rgba(0,0,0, 0.8)"}
          height={40}
          uri={`${serviceOrigin()}${DRAWING}`}
          width={40}
        />
      )}
    </Touchable>
  );
}
