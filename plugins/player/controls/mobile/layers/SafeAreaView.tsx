import { useDimensions } from "@sunvale/foundation/device/dimensions";
import {
  getInitialInsets,
  SafeAreaView as PlatformSafeAreaView,
  useSafeAreaInsets,
} from "@sunvale/foundation/device/safeArea";
import { sharesScreen } from "@sunvale/foundation/device/sharesScreen";
import { orientationOf, useIsTablet } from "@sunvale/foundation/device/tablet";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { isAndroidPlatform } from "@sunvale/host/platform";
import type { ReactNode } from "react";
import { StatusBar, type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import type { Edge } from "react-native-safe-area-context";
import { coveredEdges } from "../../../default-player/frame/safeEdges";
import type { ControlsLayoutState } from "../model";

interface SafeAreaViewProps {
  /** The edges at which a notch or a bar may cover the content. */
  edges?: readonly Edge[];
  style?: StyleProp<ViewStyle>;
  /** Adds the height of both system bars to each side, not half of it. */
  strict?: boolean;
  children?: ReactNode;
}

/** Keeps its content away from notches and system bars. */
export const SafeAreaView = ({ strict = false, ...props }: SafeAreaViewProps) =>
  isAndroidPlatform() ? (
    <AndroidSafeAreaView {...props} strict={strict} />
  ) : (
    <PlatformSafeAreaView {...props} />
  );

/** On Android the window may be smaller than the screen; the difference is added as padding. */
function AndroidSafeAreaView({ edges, style, strict, children }: SafeAreaViewProps) {
  const screen = useDimensions("screen");
  const window = useDimensions("window");
  const share = strict ? 1 : 2;
  const padding =
    orientationOf(screen) === "landscape"
      ? { paddingHorizontal: (screen.width - window.width) / share }
      : { paddingVertical: (screen.height - window.height) / share };
  const ofBars = !sharesScreen(window) && padding;
  return (
    <View style={[styles.area, ofBars, style]}>
      <PlatformSafeAreaView edges={edges} style={styles.area}>
        {children}
      </PlatformSafeAreaView>
    </View>
  );
}

/**
 * The height of Android's system bars, kept free at the end of a screen in landscape. A docked film needs no such
 * room.
 */
function useRoomForBars({ docked }: ControlsLayoutState): number {
  const { top = 0, bottom = 0 } = getInitialInsets() ?? {};
  const covered = useSafeAreaInsets()?.[useIsRTL() ? "left" : "right"] ?? 0;
  return docked ? 0 : Math.max(0, top + bottom - covered);
}

interface ControlsAreaProps {
  layoutState: ControlsLayoutState;
  children: ReactNode;
}

/** The area of the controls. On Android phones in landscape the status bar is hidden. */
export function ControlsArea({ layoutState, children }: ControlsAreaProps) {
  const isLying = orientationOf(useDimensions("screen")) === "landscape";
  const isAndroid = isAndroidPlatform();
  const edges = coveredEdges(layoutState.inline, useIsTablet());
  const paddingRight = useRoomForBars(layoutState);
  const androidPadding = isLying ? { paddingRight } : { paddingVertical: 0 };
  return (
    <>
      {isAndroid && isLying && <StatusBar hidden />}
      <SafeAreaView
        edges={layoutState.docked ? [] : edges}
        style={[styles.controls, isAndroid && androidPadding]}
      >
        {children}
      </SafeAreaView>
    </>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  /** Keeps the `zIndex` of the progress bar inside, or devices draw it over what covers the controls. */
  controls: { flex: 1, isolation: "isolate" },
});
