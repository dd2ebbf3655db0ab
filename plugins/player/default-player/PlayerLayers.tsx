/*
 * Stacks the parts of a player inside the frame that `PlayerWrapper` measures. The wrapper passes
 * its dimensions to a render function, which hands them on to the box, the film and the controls.
 * Siblings that come later lie over earlier ones, so their order in the tree is part of the
 * result. The platform and the cast, docking and next-film flags decide which layers are left out.
 */
import { entryType } from "@sunvale/foundation/navigation/itemTypes";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { isAndroidPlatform, isApplePlatform, isTV, isTvOSPlatform } from "@sunvale/host/platform";
import type { PlayerViewProps } from "@sunvale/host/player/contract";
import { StyleSheet, View } from "react-native";
import { AudioPlayer } from "../core/audio/AudioPlayer";
import { getTransportControls, type TransportControlsProps } from "./controlsPort";
import { DEFAULT_COLORS } from "./defaults";
import type { PlayerSize } from "./frame/frameSizes";
import { PlayerImageBackground } from "./frame/PlayerImageBackground";
import { PlayerWrapper } from "./frame/PlayerWrapper";
import { PlayNextOverlay } from "./frame/PlayNextOverlay";
import { castStateOf, type DefaultPlayerProps } from "./playback";

const styles = StyleSheet.create({
  container: { flex: 1 },
  black: { backgroundColor: DEFAULT_COLORS.black },
  transparent: { backgroundColor: DEFAULT_COLORS.transparent },
  video: { flex: 1 },
  audio: { flex: 1, overflow: "hidden", position: "absolute", zIndex: 1 },
});

/**
 * Matches a content type that contains "audio", such as "audio/mp3", or an entry of that type. A
 * missing content type becomes the text "undefined", which does not match.
 */
const isAudio = (entry: FeedEntry) =>
  String(entry.content?.type).includes("audio") || entryType(entry) === "audio";

interface LayersProps {
  player: DefaultPlayerProps;
  /**
   * Finished props for the native view, including its listeners and ref. `Film` passes them on and
   * replaces just `style`.
   */
  view: PlayerViewProps;
}

/** The layers of one film, from the back to the front. */
export function PlayerLayers({ player, view }: LayersProps) {
  const { entry, pluginConfiguration } = player;
  return (
    <PlayerWrapper
      configuration={pluginConfiguration}
      docked={player.docked}
      entry={entry}
      fullscreen={player.fullscreen}
      inline={player.inline}
      isModal={player.isModal}
      isTabletPortrait={player.isTabletPortrait}
      style={player.style}
    >
      {(dimensions) => (
        <View style={styles.container}>
          <View style={[boxStyle(entry), dimensions]}>
            {!isTV() && isAudio(entry) && (
              <AudioPlayer
                audio_item={entry}
                plugin_configuration={pluginConfiguration}
                style={dimensions}
              />
            )}
            <PlayerImageBackground configuration={pluginConfiguration} entry={entry}>
              <Film dimensions={dimensions} player={player} view={view} />
            </PlayerImageBackground>
          </View>
          <Controls dimensions={dimensions} player={player} />
          {!isTvOSPlatform() && <ComingNext player={player} />}
        </View>
      )}
    </PlayerWrapper>
  );
}

/** On televisions the picture of an audio entry is behind the player, whose background must be transparent. */
const boxStyle = (entry: FeedEntry) =>
  isTV() && !isApplePlatform() && isAudio(entry) ? styles.transparent : styles.black;

interface LayerProps {
  player: DefaultPlayerProps;
  dimensions: PlayerSize;
}

/** The film's view; nothing while the film is cast, or without a native view, which is reported elsewhere. */
function Film({ player, view, dimensions }: LayerProps & LayersProps) {
  const { PlayerComponent, entry } = player;
  // Casting unmounts the view, which clears its ref. Play and pause in `DefaultPlayerComponent`
  // then change `paused` instead of sending a native command.
  if (!PlayerComponent || castStateOf(player).isConnected) return null;
  // An audio view is taken out of the layout and raised, so it lies over the picture instead of
  // pushing it aside. Outside Android the dimensions are added last and win over the style where
  // both set a value.
  const style = isAudio(entry) ? styles.audio : styles.video;
  return (
    <PlayerComponent {...view} style={isAndroidPlatform() ? style : [style, dimensions]}>
      {player.children}
      {isTvOSPlatform() && <ComingNext player={player} />}
    </PlayerComponent>
  );
}

function Controls({ player, dimensions }: LayerProps) {
  const { fullscreen, isRunningPlayNext, onDismissPlayNext } = player;
  // Read at each draw without a subscription: controls that are registered later appear at the
  // next redraw, not by themselves.
  const TransportControls = getTransportControls();
  const docked = Boolean(player.docked);
  // With a next film running, an undocked player loses its controls and a docked one keeps them.
  const isHidden =
    isTvOSPlatform() || player.hideTransportControls || (isRunningPlayNext && !docked);
  if (isHidden || !TransportControls) return null;
  const cast = castStateOf(player);
  // Fullscreen overrules the small layouts: if `inline`, `docked` and `fullscreen` are all true,
  // the controls get false for the first two.
  const props: TransportControlsProps = {
    playerContent: player.entry,
    configuration: player.pluginConfiguration,
    playerDimensions: dimensions,
    inline: player.inline && !fullscreen,
    docked: docked && !fullscreen,
    isModal: player.isModal,
    isRunningPlayNext,
    onDismissPlayNext,
    extraInfoText: cast.status,
    controlsAlwaysVisible: cast.isConnected,
  };
  return <TransportControls {...props} />;
}

/**
 * Used in two places that exclude each other by platform: inside the native view on tvOS, and as
 * the last layer elsewhere. It can therefore not be drawn twice.
 */
function ComingNext({ player }: { player: DefaultPlayerProps }) {
  return player.isPlayNextDue ? (
    <PlayNextOverlay
      item={player.entry}
      onClose={player.onClosePlayNext}
      onDismiss={player.onDismissPlayNext}
      playerIsDocked={Boolean(player.docked)}
      pluginConfiguration={player.pluginConfiguration}
    />
  ) : null;
}
