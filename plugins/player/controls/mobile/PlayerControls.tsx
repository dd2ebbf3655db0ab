import { usePrevious } from "@sunvale/foundation/hooks/renders";
import { useLatest } from "@sunvale/host/useLatest";
import { useCallback, useContext, useEffect, useMemo, useState } from "react";
import { listenToPlayer } from "../../core/controller/listenToPlayer";
import { PlayerStateContext } from "../../core/PlayerStateContext";
import { playerManager } from "../../core/playerManager";
import { useLanguageData } from "../../core/useLanguageData";
import type { TransportControlsProps } from "../../default-player/controlsPort";
import { usePlayerValue } from "../usePlayerValue";
import { actionButtonsOf, isLiveSeekingAllowed } from "./configured";
import { Layout } from "./Layout";
import { LanguageOverlay } from "./languages/LanguageOverlay";
import { LockOverlay } from "./layers/LockOverlay";
import { Overlay } from "./layers/Overlay";
import { ControlsArea } from "./layers/SafeAreaView";
import { VisibilityHandler } from "./layers/VisibilityHandler";
import { logger } from "./logger";
import type { PlayerStateSource } from "./model";
import { createPlayerState, usePlayerState } from "./playerState";

export function PlayerControls(props: TransportControlsProps) {
  const { configuration, inline, docked, isModal = false } = props;
  const { width, height } = props.playerDimensions;
  const playerState = useFollowedPlayer();
  const value = useConfigured(configuration, playerState);
  const languageData = useLanguageData();
  const [isOpen, setIsOpen] = useLanguageOverlay(languageData, docked);
  const isLocked = useLock(Boolean(configuration.lock_controls_when_player_opens));
  const layoutState = useMemo(() => ({ inline, docked, isModal }), [inline, docked, isModal]);
  const playerDimensions = useMemo(() => ({ width, height }), [width, height]);
  const actionButtons = useMemo(
    () => actionButtonsOf(configuration.player_action_buttons),
    [configuration.player_action_buttons],
  );
  return (
    <VisibilityHandler disabled={Boolean(props.controlsAlwaysVisible)} layoutState={layoutState}>
      {(visible, keepAlive) => (
        <>
          {!docked && <Overlay inline={inline} value={value} visible={visible} />}
          <ControlsArea layoutState={layoutState}>
            <Layout
              actionButtons={actionButtons}
              extraButtons={props.extraButtons}
              extraInfoText={props.extraInfoText}
              isRunningPlayNext={props.isRunningPlayNext}
              keepAlive={keepAlive}
              languageData={languageData}
              layoutState={layoutState}
              onDismissPlayNext={props.onDismissPlayNext}
              onForceLive={forceLive}
              onPlayerSeek={playerManager.seeking}
              playerContent={props.playerContent}
              playerDimensions={playerDimensions}
              playerState={playerState}
              value={value}
              visible={visible && !isLocked}
            />
          </ControlsArea>
          {visible && isLocked && !docked && <LockOverlay keepAlive={keepAlive} value={value} />}
          {isOpen && (
            <LanguageOverlay
              keepAlive={keepAlive}
              languageData={languageData}
              overlayVisibility={isOpen}
              setOverlayVisibility={setIsOpen}
              value={value}
            />
          )}
        </>
      )}
    </VisibilityHandler>
  );
}

function forceLive(): void {
  logger.debug("onForceLive: seeking to live now");
  playerManager.getInstanceController()?.seekTo(0);
}

/** The state of the playing film, whichever player shows it. */
function useFollowedPlayer(): PlayerStateSource {
  const [state] = useState(createPlayerState);
  const player = usePlayerValue((current) => current);
  useEffect(() => (player ? state.follow(player) : undefined), [player, state]);
  return state;
}

/** Reads configured values, but turns live seeking off for streams that do not allow it. */
function useConfigured(configuration: Record<string, unknown>, playerState: PlayerStateSource) {
  const minimum = configuration.minimumAllowedSeekableDurationInSeconds;
  const isAllowed = usePlayerState(playerState, ({ seekableDuration }) =>
    isLiveSeekingAllowed(minimum, { seekableDuration, isCasting: playerManager.isCasting() }),
  );
  return useCallback(
    (key: string) =>
      key === "liveSeekingEnabled" && !isAllowed ? false : (configuration[key] ?? null),
    [configuration, isAllowed],
  );
}

/** Pauses the film while the languages are open, and plays it when they close. A docked film has no room for them. */
function useLanguageOverlay(languageData: unknown, isDocked: boolean) {
  const { playerId } = useContext(PlayerStateContext);
  const [isOpen, setIsOpen] = useState(false);
  const wasOpen = usePrevious(isOpen);
  useEffect(() => {
    const subtitle = () => setIsOpen(!isOpen);
    // A film plays on by itself when the viewer returns to the app.
    const play = () => playerManager.pause(playerId);
    return listenToPlayer(isOpen ? { subtitle, play } : { subtitle });
  }, [isOpen, playerId]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: new languages mean another film, which has to be paused too
  useEffect(() => {
    if (isOpen) playerManager.pause(playerId);
    else if (wasOpen) playerManager.play(playerId);
  }, [isOpen, languageData]);
  useEffect(() => {
    if (isDocked) setIsOpen(false);
  }, [isDocked]);
  return [isOpen, setIsOpen] as const;
}

/**
 * Whether the controls are locked. A lock that starts or ends with them is also sent as an event, for listeners such
 * as the one that turns the film with the phone.
 */
function useLock(startsLocked: boolean): boolean {
  const [isLocked, setIsLocked] = useState(startsLocked);
  const latest = useLatest(isLocked);
  useEffect(() => listenToPlayer({ toggleLock: ({ locked }) => setIsLocked(locked) }), []);
  useEffect(() => {
    const tell = (locked: boolean) => playerManager.invokeHandler("toggleLock", { locked });
    // The player around the controls subscribes later in the same turn.
    queueMicrotask(() => latest.current && tell(true));
    return () => {
      if (latest.current) tell(false);
    };
  }, []);
  return isLocked;
}
