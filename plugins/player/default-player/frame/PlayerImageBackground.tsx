/*
 * Puts the picture found under the configured image key behind its children, or returns them
 * without an extra element when there is no key.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { imageSrcFromMediaItem } from "@sunvale/rendering/cells/dataFunctions";
import { memo, type ReactNode } from "react";
import { ImageBackground, StyleSheet } from "react-native";

const styles = StyleSheet.create({ fill: { flex: 1 } });

interface PlayerImageBackgroundProps {
  configuration: Record<string, unknown>;
  entry: FeedEntry;
  children?: ReactNode;
}

/** Shows the entry's picture where the film does not cover it. */
export const PlayerImageBackground = memo(function PlayerImageBackground({
  configuration,
  entry,
  children,
}: PlayerImageBackgroundProps) {
  // Setting or clearing this key while a film is open changes the parent of the children, so React
  // mounts them anew, the native view included.
  const key = configuration.player_preview_image_key;
  return key ? (
    <ImageBackground
      resizeMode="cover"
      source={{ uri: imageSrcFromMediaItem(entry, key) }}
      style={styles.fill}
    >
      {children}
    </ImageBackground>
  ) : (
    children
  );
});
