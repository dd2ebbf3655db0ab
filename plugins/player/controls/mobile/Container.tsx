import { AnimatedInOut } from "@sunvale/rendering/layout/AnimatedInOut";
import type { ReactNode } from "react";
import { useWindowDimensions } from "react-native";
import { languageOverlayFadeIn } from "./animations";

interface ContainerProps {
  visible: boolean;
  children: ReactNode;
}

/** Covers the film and its controls with black, for what is drawn in it. */
export function Container({ visible, children }: ContainerProps) {
  const { width, height } = useWindowDimensions();
  return (
    <AnimatedInOut
      animationConfig={languageOverlayFadeIn}
      staticStyles={{ position: "absolute", zIndex: 120, width, height, backgroundColor: "#000" }}
      visible={visible}
    >
      {children}
    </AnimatedInOut>
  );
}
