import { Spinner } from "@sunvale/foundation/theme/Spinner";
import { useEffect, useRef } from "react";
import { Animated } from "react-native";

const DELAY = 1000;
const FADE = 1000;
const HEIGHT = 200;

interface RiverFooterProps {
  visible?: boolean;
  flatListHeight?: number;
  /** No component is shown yet, so the spinner fills the screen. */
  firstElementLoading?: boolean;
}

/** A spinner below the components while there are more to come; it does not appear if they load quickly. */
export function RiverFooter({
  visible = true,
  flatListHeight,
  firstElementLoading = false,
}: RiverFooterProps) {
  const opacity = useRef(new Animated.Value(0)).current;
  useEffect(() => {
    const fade = Animated.timing(opacity, {
      toValue: 1,
      delay: DELAY,
      duration: FADE,
      useNativeDriver: true,
    });
    fade.start();
    return () => fade.stop();
  }, [opacity]);
  if (!visible) return null;
  return (
    <Animated.View
      renderToHardwareTextureAndroid
      style={{
        width: "100%",
        height: firstElementLoading ? flatListHeight : HEIGHT,
        alignItems: "center",
        justifyContent: "center",
        opacity,
      }}
    >
      <Spinner size={firstElementLoading ? "large" : "small"} />
    </Animated.View>
  );
}
