/*
 * Finds the screen for the current route and hands it to `ScreenResolver`, inside a full-size view
 * that carries the screen's id for tests and accessibility.
 */
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { getPathAttributes } from "@sunvale/foundation/navigation/routes";
import { ScreenResolver } from "@sunvale/rendering/screens/ScreenResolver";
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";

export const TestId = ({ screenId, children }: { screenId: string; children?: ReactNode }) => (
  <View accessibilityLabel={screenId} style={StyleSheet.absoluteFill} testID={screenId}>
    {children}
  </View>
);

/** Draws the screen of the current route. */
export function RouteManager(props: object) {
  const { currentRoute, screenData } = useNavigation();
  // The last entry of the path is the one drawn; an empty path draws nothing.
  const shown = getPathAttributes({ pathname: currentRoute }).at(-1);
  if (!shown) return null;
  // `props` are spread last, so they override route attributes and `screenData` of the same name.
  return (
    <TestId screenId={shown.screenId}>
      <ScreenResolver {...shown} screenData={screenData} {...props} />
    </TestId>
  );
}
