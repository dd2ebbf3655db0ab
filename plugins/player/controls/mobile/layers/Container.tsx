import { AnimatedInOut } from "@sunvale/rendering/views/AnimatedInOut";
import { type ReactNode, useRef, useState } from "react";
import { useWindowDimensions, View } from "react-native";
import { languageOverlayFadeIn } from "./animations";

interface ContainerProps {
  visible: boolean;
  children: ReactNode;
}

/** Covers the whole screen with black behind its content, wherever the film is shown. */
export function Container({ visible, children }: ContainerProps) {
  const { width, height } = useWindowDimensions();
  const film = useRef<View>(null);
  const [[x, y], setCorner] = useState([0, 0]);
  const findCorner = () =>
    film.current?.measure((_x, _y, _width, _height, pageX, pageY) => setCorner([pageX, pageY]));
  return (
    <View
      onLayout={findCorner}
      ref={film}
      style={{ position: "absolute", zIndex: 120, width, height }}
    >
      <AnimatedInOut
        animationConfig={languageOverlayFadeIn}
        staticStyles={{
          flex: 1,
          backgroundColor: "#000",
          transform: [{ translateX: -x }, { translateY: -y }],
        }}
        visible={visible}
      >
        {children}
      </AnimatedInOut>
    </View>
  );
}
