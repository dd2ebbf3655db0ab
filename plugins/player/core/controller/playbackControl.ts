import type { DisplayState } from "@sunvale/foundation/contexts/sharedContexts";
import type { Navigator, VideoModalMode } from "@sunvale/foundation/navigation/model";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { playerControllerLogger } from "../loggers";
import type { LoadEvent, PlayerId, PlayheadUpdate } from "../model";
import { playerManager } from "../playerManager";
import type { PlayerEventTable } from "./listenToPlayer";

/** Milliseconds for which the error message is shown. */
const ERROR_DURATION = 800;

/** Set the state that the rest of the app has of the player. */
export interface DisplaySetters {
  setDisplayState: (state: DisplayState) => void;
  setPlayerContent: (entry: FeedEntry | null) => void;
}

export interface Surroundings extends DisplaySetters {
  navigator: Navigator;
  item: FeedEntry;
  mode: VideoModalMode;
  isModal: boolean;
  checkPlayNext: (update: PlayheadUpdate) => void;
  /** Plays the next film, or calls `close` if there is none. */
  endFilm: (close: () => void) => void;
  /** Calls `close` unless the next film is about to open. */
  closeUnlessLeaving: (close: () => void) => void;
}

/** Controls the films of one player, from opening to closing. */
export function createPlaybackControl(playerId: PlayerId, now: () => Surroundings) {
  let isClosing = false;
  let errorTimer: ReturnType<typeof setTimeout> | undefined;

  /** Closes only once for each film, since going back twice would also close the screen below. */
  function close() {
    if (isClosing) return;
    isClosing = true;
    const { isModal, navigator } = now();
    if (isModal) navigator.closeVideoModal();
    else navigator.goBack();
  }

  function forgetError() {
    clearTimeout(errorTimer);
    errorTimer = undefined;
  }

  function toggleFullscreen({ fullscreen = false }: { fullscreen?: boolean } = {}) {
    const { navigator } = now();
    if (fullscreen) {
      playerManager.invokeHandler("onFullscreenPlayerWillPresent");
      navigator.fullscreenVideoModal();
    } else {
      playerManager.invokeHandler("onFullscreenPlayerWillDismiss");
      navigator.maximiseVideoModal();
    }
  }

  function clearDisplay() {
    const { setDisplayState, setPlayerContent } = now();
    setDisplayState("DEFAULT");
    setPlayerContent(null);
  }

  /** Seeks to the stored position, for players that do not do so themselves. */
  function resume({ ignoreContinueWatching }: LoadEvent) {
    const player = playerManager.getActivePlayer();
    const position = toNumber(now().item.extensions?.resumeTime);
    if (!position || ignoreContinueWatching || player?.getContinueWatchingOffset) return;
    playerManager.seeking(position);
  }

  const events: PlayerEventTable = {
    close,
    toggleFullscreen,
    load: resume,
    timeupdate: (update) => now().checkPlayNext(update),
    ended() {
      clearDisplay();
      if (!isClosing) now().endFilm(close);
    },
    error(error) {
      playerControllerLogger.error({ message: messageOf(error), exception: error });
      errorTimer ??= setTimeout(() => now().closeUnlessLeaving(close), ERROR_DURATION);
    },
  };

  return {
    events,
    close,
    toggleFullscreen,

    /** Must run after the effects of the player's component, which register the player. */
    startFilm() {
      const { item, setPlayerContent } = now();
      isClosing = false;
      forgetError();
      playerManager.invokeHandler("source_changed", { item });
      setPlayerContent(item);
    },

    open() {
      const { isModal, navigator, setDisplayState } = now();
      if (!isModal) navigator.hideNavBar();
      setDisplayState("HUD");
    },

    /** Must run before the player's component is removed: listeners ask the player for the film's last position. */
    leave() {
      forgetError();
      const { item, navigator } = now();
      playerManager.invokeHandler("player_did_close", { playerId, item });
      playerManager.pause(playerId);
      clearDisplay();
      navigator.showNavBar();
    },

    /** Handles Back in the modal. On the player's own screen, or when docked, Back is left to the navigator. */
    onBack(): boolean {
      const { isModal, mode, navigator } = now();
      if (mode === "FULLSCREEN") toggleFullscreen();
      else if (isModal && mode === "MAXIMIZED") navigator.minimiseVideoModal();
      return isModal && mode !== "MINIMIZED";
    },
  };
}
