import type { DisplayState } from "@sunvale/foundation/contexts/sharedContexts";
import type { Navigator, VideoModalMode } from "@sunvale/foundation/navigation/model";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { playerControllerLogger } from "../loggers";
import type { LoadEvent, PlayerId, PlayheadUpdate } from "../model";
import { playerManager } from "../playerManager";
import type { PlayerEventTable } from "./listenToPlayer";

/** Milliseconds in which the viewer can read what went wrong. */
const ERROR_DURATION = 800;

/** Tells the rest of the app what it sees of the player. */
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
  /** Goes on to the next film, or closes. */
  endFilm: (close: () => void) => void;
}

/** Leads the films of one player from the opening to the closing. */
export function createPlaybackControl(playerId: PlayerId, now: () => Surroundings) {
  let isClosing = false;
  let errorTimer: ReturnType<typeof setTimeout> | undefined;

  /** Once for each film: a second step back would leave the screen below it too. */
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

  /** For players that do not start by themselves where the viewer left the film. */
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
      errorTimer ??= setTimeout(close, ERROR_DURATION);
    },
  };

  return {
    events,
    close,
    toggleFullscreen,

    /** What is drawn below must have registered its player by now. */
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

    /** What is drawn below must still be there: whoever hears of the closing asks the player where the film stood. */
    leave() {
      forgetError();
      const { item, navigator } = now();
      playerManager.invokeHandler("player_did_close", { playerId, item });
      playerManager.pause(playerId);
      clearDisplay();
      navigator.showNavBar();
    },

    /** The key also leaves the player's own screen, or one that is docked already. */
    onBack(): boolean {
      const { isModal, mode, navigator } = now();
      if (mode === "FULLSCREEN") toggleFullscreen();
      else if (isModal && mode === "MAXIMIZED") navigator.minimiseVideoModal();
      return isModal && mode !== "MINIMIZED";
    },
  };
}
