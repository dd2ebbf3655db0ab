import { useSafeAreaInsets } from "@sunvale/foundation/device/safeArea";
import { ScreenLayoutContext } from "@sunvale/rendering/screens/screenLayoutContext";
import { type ReactNode, useContext, useMemo } from "react";
import { useWindowDimensions } from "react-native";

/** The window's size, for the screens and components that ask for it; it changes when the phone is turned. */
export function PhoneScreenLayout({ children }: { children?: ReactNode }) {
  const unknown = useContext(ScreenLayoutContext);
  const { width, height } = useWindowDimensions();
  const { left = 0, right = 0 } = useSafeAreaInsets() ?? {};
  const layout = useMemo(
    () => ({
      ...unknown,
      screenWidth: width,
      screenHeight: height,
      componentAvailableWidth: width - left - right,
    }),
    [unknown, width, height, left, right],
  );
  return <ScreenLayoutContext value={layout}>{children}</ScreenLayoutContext>;
}
