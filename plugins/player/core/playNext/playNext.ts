import type {
  NavigationItem,
  Navigator,
  VideoModalMode,
} from "@sunvale/foundation/navigation/model";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { createComponentLogger } from "../loggers";
import type { PlayheadUpdate } from "../model";
import { playerManager } from "../playerManager";

export const logger = createComponentLogger("usePlayNext");

interface Surroundings {
  navigator: Pick<Navigator, "videoModalState" | "resetPlayNextItem" | "replaceTop">;
  entry: FeedEntry;
  mode: VideoModalMode;
  /** The feed of the next film; undefined without an overlay to show it in. */
  feedUrl: string | undefined;
  /** The length of the overlay's countdown, in seconds. */
  totalDuration: number;
  onChange: (stage: Stage) => void;
}

/**
 * The stages towards the next film. From "due" on the overlay loads and offers it; while "leaving" its screen opens.
 * If that fails, the stage is "refused": no film is offered again unless the viewer seeks back.
 */
export type Stage = "waiting" | "due" | "leaving" | "refused";

interface Film {
  duration: number;
  totalDuration: number;
  /** The second at which the entry asks for the overlay. */
  overlayTrigger: number;
}

/** The overlay appears a second early, so that its countdown ends with the film. */
export const findTriggerTime = ({ duration, totalDuration, overlayTrigger }: Film): number =>
  duration === 0
    ? 0
    : Math.min(Math.abs(duration - totalDuration), Math.abs(duration - overlayTrigger)) - 1;

/**
 * The id of a film whose next one did not open. The film may have been removed for the next one's hooks, and then
 * starts with a new state.
 */
let refused: FeedEntry["id"] | null = null;

/** The film that the viewer has left for the next one, which may fail to open. */
let left: { item: FeedEntry; next: NavigationItem["id"] } | null = null;

/** The time at which the latest film began, by `performance.now`. */
let startedAt = 0;

/** Films that began before this time, by `performance.now`, were another viewer's. */
let othersUntil = 0;

export const isOthers = (beginning: number): boolean => beginning < othersUntil;

/** Forgets the film that was left for the next one if it began before this time: then it was another viewer's. */
export function forgetLeft(signedOutAt: number): void {
  othersUntil = signedOutAt;
  if (isOthers(startedAt)) left = null;
}

/** Decides when the next film is offered, and opens it. */
export function createPlayNext(now: () => Surroundings) {
  let stage: Stage = "waiting";
  /** Runs if the next film does not open. */
  let afterRefusal: (() => void) | undefined;

  const enter = (next: Stage) => {
    stage = next;
    // The navigator must forget the next film when the overlay goes.
    if (next === "waiting" || next === "refused") now().navigator.resetPlayNextItem();
    now().onChange(next);
  };

  function check(_update?: PlayheadUpdate, otherwise?: () => void): void {
    const { entry, feedUrl, totalDuration } = now();
    if (!feedUrl) {
      otherwise?.();
      return;
    }
    const player = playerManager.getInstanceController();
    if (!player?.hasContentDuration() || player.isAd()) {
      logger.debug("OnTimeUpdate: Player has no content duration or it is an ad, skip");
      return;
    }
    const currentPosition = player.getContentPosition();
    const duration = player.getContentDuration() ?? 0;
    const overlayTrigger = toNumberWithDefault(
      Number.MAX_SAFE_INTEGER,
      entry.extensions?.overlay_timestamp,
    );
    const triggerTime = findTriggerTime({ duration, totalDuration, overlayTrigger });
    if (!currentPosition || !triggerTime) return;

    const turn = (message: string, next: Stage) => {
      const isRunningPlayNext = stage === "due";
      const times = { currentPosition, triggerTime, duration, totalDuration, overlayTrigger };
      logger.debug({ message, data: { ...times, isRunningPlayNext } });
      enter(next);
    };
    if ((stage === "due" || stage === "refused") && currentPosition <= triggerTime) {
      turn("Disable play next overlay", "waiting");
    }
    if (stage === "waiting" && currentPosition >= triggerTime) {
      turn("Enable play next overlay", "due");
    }
  }

  /** The next film may be the same one, which would not start anew by itself. */
  const followsItself = (item: NavigationItem | null): boolean => {
    const { navigator, entry } = now();
    const { visible, item: opened } = navigator.videoModalState;
    return item !== null && item.id === (visible ? opened : entry)?.id;
  };

  function playAgain(): void {
    enter("waiting");
    const player = playerManager.getInstanceController();
    player?.seekTo(0);
    player?.play();
  }

  /** Opens the next film, if there is one. Further calls are ignored while its screen opens. */
  function dismiss(item: FeedEntry | null = null): void {
    if (stage === "leaving") return;
    const { navigator, mode, entry } = now();
    const nextItem = navigator.videoModalState.playNextItem ?? item;
    if (followsItself(nextItem)) {
      playAgain();
      return;
    }
    enter(nextItem ? "leaving" : "waiting");
    if (!nextItem) return;
    left = { item: entry, next: nextItem.id };
    logger.debug({ message: "OnDismiss: Navigate to next item", data: { nextItem, item } });
    const onRefused = () => {
      refused = left?.item.id ?? null;
      left = null;
      enter("refused");
      afterRefusal?.();
    };
    navigator.replaceTop(nextItem, { mode, onRefused });
  }

  /** Closes the film, unless the next one is about to open: then only if that fails. */
  function closeUnlessLeaving(close: () => void): void {
    if (stage === "leaving") afterRefusal = close;
    else close();
  }

  return {
    check,
    dismiss,
    closeUnlessLeaving,
    close() {
      logger.debug("OnClose: Emit close event, play next overlay should be dismissed");
      playerManager.close();
    },
    /** Called at the end of the film: opens the next one, or closes. */
    end(close: () => void): void {
      const { playNextItem } = now().navigator.videoModalState;
      if (stage === "due" && playNextItem) {
        dismiss();
        if (followsItself(playNextItem)) return;
      }
      closeUnlessLeaving(close);
    },
    /** Called at the start of a film, to reset the state of the previous one. */
    restart(): void {
      afterRefusal = undefined;
      const { id } = now().entry;
      const isRefused = id === refused;
      if (!isRefused) startedAt = performance.now();
      enter(isRefused ? "refused" : "waiting");
      refused = null;
      if (left && left.next === id) playerManager.invokeHandler("watched", { item: left.item });
      left = null;
    },
  };
}
