/*
 * Draws the components of the screen that belongs to an entry, in a coloured box next to the
 * picture. Without a screen the box stays, empty, and keeps its place in the layout.
 */
import { useSafeAreaInsets } from "@sunvale/foundation/device/safeArea";
import { useTargetScreenData } from "@sunvale/foundation/navigation/screenHooks";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { asText } from "@sunvale/foundation/values/text";
import { ComponentsMap } from "@sunvale/rendering/screens/ComponentsMap";
import { memo } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";

interface PlayerDetailsProps {
  entry: FeedEntry;
  style: StyleProp<ViewStyle>;
  configuration: Record<string, unknown>;
  isTabletLandscape: boolean;
}

/** The details from the film's screen, below or beside the picture. */
export const PlayerDetails = memo(function PlayerDetails({
  entry,
  style,
  configuration,
  isTabletLandscape,
}: PlayerDetailsProps) {
  const screen = useTargetScreenData(entry);
  const top = useSafeAreaInsets()?.top ?? 0;
  // Beside the picture, an inset of 24 gives a margin of -24 and a padding of 44: the colour
  // reaches up behind the inset while the content starts below it. This comes after `style`, so
  // its `paddingTop` replaces the one given there.
  const offset = isTabletLandscape
    ? { marginTop: -top, paddingTop: top + 20 }
    : { marginTop: -8, paddingTop: 0 };
  const backgroundColor = asText(configuration.modal_background_color);
  return (
    <View style={[style, offset, { backgroundColor }]}>
      {screen && <ComponentsMap riverComponents={screen.ui_components ?? []} riverId={screen.id} />}
    </View>
  );
});
