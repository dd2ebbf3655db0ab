import { asText } from "@sunvale/foundation/values/text";
import { getPlatform } from "@sunvale/host/platform";
import { ScreenLayoutContext } from "@sunvale/rendering/screens/screenLayoutContext";
import { GradientView } from "@sunvale/rendering/views/GradientView";
import { type ReactNode, useContext, useEffect, useRef } from "react";
import { Animated, ImageBackground, View, type ViewStyle } from "react-native";
import { useMenuStyles } from "./menuContext";
import { asNumber } from "./styleValues";

const FADE = 200;

/** On Apple TV the menu's box is not positioned absolutely: a negative margin moves it up over the band. */
const isInFlow = () => getPlatform() === "tvos";

/** Fades the band out on screens whose content does not start below the menu, if it may be hidden. */
function useBandOpacity(canHide: boolean): Animated.Value {
  const { hasAnchorOffset } = useContext(ScreenLayoutContext);
  const isShown = !canHide || hasAnchorOffset;
  const wasShown = useRef(true);
  const opacity = useRef(new Animated.Value(1)).current;
  useEffect(() => {
    if (wasShown.current === isShown) return;
    wasShown.current = isShown;
    const toValue = isShown ? 1 : 0;
    Animated.timing(opacity, { toValue, duration: FADE, useNativeDriver: true }).start();
    return () => opacity.stopAnimation();
  }, [isShown, opacity]);
  return opacity;
}

function GradientBand() {
  const styles = useMenuStyles();
  const opacity = useBandOpacity(Boolean(styles.top_menu_gradient_hide));
  const colour = (name: string) =>
    asText(styles[`top_menu_gradient_${name}_color`]) ?? "transparent";
  return (
    <Animated.View
      style={{
        position: isInFlow() ? "relative" : "absolute",
        left: 0,
        top: asNumber(styles.top_menu_gradient_margin_top),
        width: asNumber(styles.top_menu_gradient_width),
        height: asNumber(styles.top_menu_gradient_height),
        opacity,
      }}
    >
      <GradientView
        stops={[
          { color: colour("top"), position: 0 },
          {
            color: colour("middle"),
            position: asNumber(styles.top_menu_gradient_middle_position) ?? 0.5,
          },
          { color: colour("bottom"), position: 1 },
        ]}
        style={{ flex: 1 }}
      />
    </Animated.View>
  );
}

/** The menu's box, with the gradient band behind it. */
export function Background({ testID, children }: { testID?: string; children?: ReactNode }) {
  const styles = useMenuStyles();
  const size = (name: string) => asNumber(styles[`top_menu_${name}`]);
  const hasBand = Boolean(styles.top_menu_gradient_enabled);
  const place: ViewStyle = isInFlow()
    ? { flex: 1, alignItems: "center", marginTop: hasBand ? -(size("gradient_height") ?? 0) : 0 }
    : { position: "absolute" };
  const box: ViewStyle = {
    ...place,
    flexDirection: "row",
    width: size("width"),
    top: size("y_position"),
    left: size("x_position"),
    paddingTop: size("padding_top"),
    paddingLeft: size("padding_left"),
    paddingRight: size("padding_right"),
    paddingBottom: size("padding_bottom"),
  };
  const image = asText(styles.top_menu_background_image);
  const backgroundColor = asText(styles.top_menu_background_color);
  return (
    <>
      {hasBand && <GradientBand />}
      {image ? (
        <ImageBackground source={{ uri: image }} style={box} testID={testID}>
          {children}
        </ImageBackground>
      ) : (
        <View style={[box, { backgroundColor }]} testID={testID}>
          {children}
        </View>
      )}
    </>
  );
}
