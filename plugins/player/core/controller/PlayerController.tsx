import { isRecord } from "@sunvale/config/values/isRecord";
import {
  DisplayStateContext,
  PlayerContentContext,
} from "@sunvale/foundation/contexts/sharedContexts";
import type { VideoModalMode } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { loadPipesData } from "@sunvale/foundation/pipes/loadPipesData";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { connectToStore } from "@sunvale/foundation/store/connectToStore";
import { type BoundActions, usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { createUUID } from "@sunvale/foundation/values/uuid";
import { TVEventHandlerComponent } from "@sunvale/rendering/focus/TVEventHandlerComponent";
import { memo, useContext, useEffect, useMemo, useReducer, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import type { PlayerManagerEvent, PlayerManagerEvents } from "../events";
import type { PlayerComponent, PlayerControllerProps } from "../model";
import { PlayerStateContext } from "../PlayerStateContext";
import { playerManager } from "../playerManager";
import { usePlayNext } from "../playNext/usePlayNext";
import { LegacyRenderer } from "./LegacyRenderer";
import { listenToPlayer } from "./listenToPlayer";
import type { DisplaySetters } from "./playbackControl";
import { atRate, changeState, INITIAL_STATE, STATE_CHANGES, toPlayerState } from "./playbackState";
import { usePlaybackControl } from "./usePlaybackControl";

export interface PlayerControllerOptions {
  item: FeedEntry;
  Player?: PlayerComponent;
  isModal: boolean;
  style: { width: number; height: number };
  mode?: VideoModalMode;
  disableCastAction?: boolean;
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: "black" } });

const report =
  <Name extends PlayerManagerEvent>(name: Name) =>
  (...payload: PlayerManagerEvents[Name]) =>
    playerManager.invokeHandler(name, ...payload);

/** Passes the plugin's reports on to all listeners of the player manager. */
const REPORTS = {
  playerEvent: (name: string, ...payload: unknown[]) =>
    playerManager.invokeHandler(name, ...payload),
  onTimeUpdate: report("timeupdate"),
  onEnded: report("ended"),
  onPlay: report("play"),
  onLoad: report("load"),
  onPause: report("pause"),
  onError: report("error"),
  onVideoLoad: report("videoLoad"),
  onTracksChanged: report("tracksChanged"),
};

function usePlaybackState({ id }: FeedEntry) {
  const [state, change] = useReducer(changeState, INITIAL_STATE);
  useEffect(() => listenToPlayer(STATE_CHANGES, change), []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: resets the state for another film
  useEffect(() => change(INITIAL_STATE), [id]);
  const [reports] = useState(() => {
    const updatePlayerState: PlayerControllerProps["updatePlayerState"] = (playerState) =>
      change(toPlayerState(playerState));
    return {
      ...REPORTS,
      updatePlayerState,
      onVideoBuffer: updatePlayerState,
      onPlaybackRateChange: (event: { playbackRate: number }) => change(atRate(event)),
    };
  });
  return { state, reports };
}

/** The configuration of the active player. Until one is registered, the one that the plugin lookup has attached. */
function usePluginConfiguration(Player: PlayerComponent | undefined) {
  const isRegistered = playerManager.isRegistered();
  // biome-ignore lint/correctness/useExhaustiveDependencies: read again once a player is registered
  return useMemo(() => {
    const attached = memberOf(Player, "__plugin_configuration");
    return playerManager.getPluginConfiguration() ?? (isRecord(attached) ? attached : undefined);
  }, [isRegistered]);
}

interface ControllerProps extends PlayerControllerOptions {
  loadPipesData: BoundActions<typeof loadPipesData>;
}

const Controller = memo(function Controller(props: ControllerProps & DisplaySetters) {
  const { setDisplayState, setPlayerContent } = props;
  const { item, Player, isModal, style, mode = "MAXIMIZED", disableCastAction = false } = props;
  const [playerId] = useState(createUUID);
  const ref = useRef<unknown>(null);
  const { state, reports } = usePlaybackState(item);
  const playNext = usePlayNext({ entry: item, mode, loadPipesData: props.loadPipesData });
  const control = usePlaybackControl(playerId, {
    item,
    mode,
    isModal,
    checkPlayNext: playNext.check,
    endFilm: playNext.end,
    closeUnlessLeaving: playNext.closeUnlessLeaving,
    setDisplayState,
    setPlayerContent,
  });
  const navigator = useNavigation();
  const { isTabletPortrait } = usePickFromState("appData").appData;
  const pluginConfiguration = usePluginConfiguration(Player);

  useEffect(() => {
    if (!Player) REPORTS.onError(new Error("Could not find player plugin"));
  }, [Player]);

  const { muted, paused, autoplay, rate, textTracks, volume, loadedVideo } = state;
  const isPlayNextDue = playNext.isDue && (isModal || loadedVideo);
  const playerProps: PlayerControllerProps = {
    ...reports,
    source: { uri: item.content?.src ?? null, entry: item },
    playerId,
    pluginConfiguration,
    entry: item,
    playableItem: item,
    fullscreen: mode === "FULLSCREEN",
    ref,
    muted,
    paused,
    rate,
    textTracks,
    volume,
    style,
    inline: mode !== "FULLSCREEN",
    isTabletPortrait,
    isPlayNextDue,
    isRunningPlayNext: isPlayNextDue && playNext.isOffered,
    onDismissPlayNext: playNext.dismiss,
    onClosePlayNext: playNext.close,
    ...(isModal
      ? {
          autoplay,
          isModal,
          mode,
          docked: navigator.isVideoModalDocked(),
          toggleFullscreen: control.toggleFullscreen,
        }
      : { mode: "FULLSCREEN", disableCastAction }),
  };
  // An error of a film that the viewer has left for the next one would read as if that one could not be played.
  const shownState = playNext.isLeaving ? { ...state, playerState: "ended" } : state;
  const shared = useMemo(() => ({ playerId }), [playerId]);
  return (
    <PlayerStateContext value={shared}>
      <View style={[styles.screen, isModal && { height: style.height }]}>
        <TVEventHandlerComponent
          tvEventHandler={(_component, { eventType }) => {
            if (eventType === "menu") control.close();
          }}
        >
          {isModal ? (
            Player && <Player {...playerProps} key={item.id} />
          ) : (
            <LegacyRenderer Player={Player} playerProps={playerProps} state={shownState} />
          )}
        </TVEventHandlerComponent>
      </View>
    </PlayerStateContext>
  );
});

/** Passes on only the setters: the display's state changes with each key, which must not redraw the film. */
function WithDisplay(props: ControllerProps) {
  const { setDisplayState } = useContext(DisplayStateContext.baseContext);
  const { setPlayerContent } = useContext(PlayerContentContext.baseContext);
  return (
    <Controller {...props} setDisplayState={setDisplayState} setPlayerContent={setPlayerContent} />
  );
}

/** Plays one entry, full screen or in the video modal. */
export const PlayerController = connectToStore(() => ({}), { loadPipesData })(WithDisplay);
