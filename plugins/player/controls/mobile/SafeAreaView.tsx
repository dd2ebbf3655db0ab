import { useDimensions } from "@sunvale/foundation/device/dimensions";
import {
  getInitialInsets,
  SafeAreaView as PlatformSafeAreaView,
} from "@sunvale/foundation/device/safeArea";
import { orientationOf } from "@sunvale/foundation/device/tablet";
import { isAndroidPlatform } from "@sunvale/host/platform";
import type { ReactNode } from "react";
import { StatusBar, View, type ViewStyle } from "react-native";

interface SafeAreaViewProps {
  style?: ViewStyle;
  /** Keeps each side as far away as both bars of the screen are high. */
  strict?: boolean;
  children?: ReactNode;
}

/** Keeps its content away from what the device draws itself. */
export const SafeAreaView = ({ strict = false, ...props }: SafeAreaViewProps) =>
  isAndroidPlatform() ? (
    <AndroidSafeAreaView {...props} strict={strict} />
  ) : (
    <PlatformSafeAreaView {...props} />
  );

/** Android tells only how much of the screen the app has. */
function AndroidSafeAreaView({ style, strict, children }: SafeAreaViewProps) {
  const screen = useDimensions("screen");
  const window = useDimensions("window");
  const share = strict ? 1 : 2;
  const padding =
    orientationOf(screen) === "landscape"
      ? { paddingHorizontal: (screen.width - window.width) / share }
      : { paddingVertical: (screen.height - window.height) / share };
  return <View style={[{ flex: 1 }, padding, style]}>{children}</View>;
}

/** The place of the controls. On an Android phone that lies, the status bar makes way for them. */
export function ControlsArea({ children }: { children: ReactNode }) {
  const isLying = orientationOf(useDimensions("screen")) === "landscape";
  if (!isAndroidPlatform()) return <SafeAreaView style={{ flex: 1 }}>{children}</SafeAreaView>;
  const { top = 0, bottom = 0 } = getInitialInsets() ?? {};
  return (
    <>
      {isLying && <StatusBar hidden />}
      <SafeAreaView
        style={{ flex: 1, ...(isLying ? { paddingRight: top + bottom } : { paddingVertical: 0 }) }}
      >
        {children}
      </SafeAreaView>
    </>
  );
}
