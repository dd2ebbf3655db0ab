/*
 * Works out the room that a film gets and lays it out with its details. The device, its
 * orientation and insets, and the player's flags decide the protected edges and the sizes; the
 * player's size then goes to the `children` function, so the layers inside can fit themselves to
 * it. Televisions get a plain view, other devices a safe-area view with a status bar.
 */
import { useOrientation } from "@sunvale/foundation/device/dimensions";
import { NO_INSETS, SafeAreaView, useSafeAreaInsets } from "@sunvale/foundation/device/safeArea";
import { useIsTablet } from "@sunvale/foundation/device/tablet";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { asText } from "@sunvale/foundation/values/text";
import { isTV } from "@sunvale/host/platform";
import type { ReactNode } from "react";
import { StatusBar, type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { toBarStyle } from "../../../shared/barStyle";
import { playerDimesionsHack } from "../defaults";
import { frameSizes, type PlayerSize, type Size } from "./frameSizes";
import { PlayerDetails } from "./PlayerDetails";
import { protectedEdges } from "./safeEdges";

const styles = StyleSheet.create({
  player: { position: "relative", alignSelf: "center", zIndex: 200 },
  details: { flex: 1, paddingTop: 20 },
  landscape: { flexDirection: "row" },
  portrait: { flexDirection: "column" },
});

interface PlayerWrapperProps {
  entry: FeedEntry;
  /** The size available to the player. */
  style: Size;
  /**
   * Overrules the computed container size, but not the fixed sizes from `playerDimesionsHack`.
   */
  containerStyle?: StyleProp<ViewStyle>;
  inline: boolean;
  docked?: boolean;
  isModal?: boolean;
  fullscreen: boolean;
  isTabletPortrait?: boolean;
  configuration: Record<string, unknown>;
  children: (dimensions: PlayerSize) => ReactNode;
}

/** Sets the size of a film, and places its details beside or below it. */
export function PlayerWrapper(props: PlayerWrapperProps) {
  const { entry, style, containerStyle, inline, isModal, fullscreen, configuration } = props;
  const isDocked = Boolean(props.docked);
  const isInlineModal = Boolean(inline && isModal);
  const isTablet = useIsTablet();
  const isLying = useOrientation() === "landscape";
  // `isTabletPortrait` overrules the measured orientation: a tablet that lies is then laid out as
  // if it were upright.
  const isTabletLandscape = !isTV() && isTablet && isLying && !props.isTabletPortrait;
  const theme = useTheme();
  // Needed before the sizes: the top inset is taken off the height just when the top edge is
  // protected. A height of 800 with an inset of 44 leaves 756.
  const edges = isTV() ? [] : protectedEdges({ isTablet, isDocked, isInlineModal });
  const { top } = useSafeAreaInsets() ?? NO_INSETS;
  const { container, player } = frameSizes({
    // Below a notch there is less room.
    area: edges.includes("top") ? { ...style, height: style.height - top } : style,
    isInlineModal,
    isDocked,
    isTabletLandscape,
    sidebarWidth: configuration.tablet_landscape_sidebar_width,
  });
  // Empty except on `android_tv` and `amazon`. It is spread last, so that there the 100% sizes
  // replace the computed ones.
  const hack = playerDimesionsHack();
  const film = (
    <View
      style={[styles.player, container, containerStyle, hack]}
      testID={`${entry.id}-player-container`}
    >
      {props.children({ ...player, ...hack })}
    </View>
  );
  // False for a docked, fullscreen-style or non-modal player. The last return then puts an empty
  // view with the same style in its place, so the column or row keeps its second part.
  const details = isInlineModal && !isDocked && (
    <PlayerDetails
      configuration={configuration}
      entry={entry}
      isTabletLandscape={isTabletLandscape}
      style={styles.details}
    />
  );
  // Must stay below the hooks, which have to run in the same order at each render.
  if (isTV()) {
    return (
      <View style={[styles.portrait, style, hack]}>
        {film}
        {details}
      </View>
    );
  }

  // With `||`, an empty setting also falls back to the theme.
  const barStyle = configuration.status_bar_content_style || theme.status_theme;
  const backgroundColor = isTablet
    ? asText(configuration.tablet_landscape_player_container_background_color)
    : "transparent";
  // A docked player leaves the status bar alone. In a modal the bar is hidden when the film is not
  // inline, or when it is fullscreen on a tablet that lies.
  return (
    <SafeAreaView
      edges={edges}
      style={[
        isTabletLandscape ? styles.landscape : styles.portrait,
        { backgroundColor },
        style,
        hack,
      ]}
    >
      {!isDocked && (
        <StatusBar
          animated
          backgroundColor={
            asText(configuration.modal_background_color) ?? asText(theme.status_background_color)
          }
          barStyle={toBarStyle(barStyle)}
          hidden={Boolean(isModal && (!inline || (isTabletLandscape && fullscreen)))}
          showHideTransition="fade"
        />
      )}
      {film}
      {details || <View style={styles.details} />}
    </SafeAreaView>
  );
}
