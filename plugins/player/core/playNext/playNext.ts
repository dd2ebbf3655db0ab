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
  navigator: Navigator;
  entry: FeedEntry;
  mode: VideoModalMode;
  /** Where the next film comes from; nothing without an overlay to show it in. */
  feedUrl: string | undefined;
  /** For how many seconds the overlay counts down. */
  totalDuration: number;
  onChange: (stage: Stage) => void;
}

/**
 * How far a film is on its way to the next one. Once that is "due", the overlay fetches it, and then offers it.
 * A film whose next one did not open is "refused" another, unless the viewer goes back in it.
 */
export type Stage = "waiting" | "due" | "leaving" | "refused";

interface Film {
  duration: number;
  totalDuration: number;
  /** The second in which the film itself wants the overlay. */
  overlayTrigger: number;
}

/** The overlay comes a second early, so that its countdown ends with the film. */
export const findTriggerTime = ({ duration, totalDuration, overlayTrigger }: Film): number =>
  duration === 0
    ? 0
    : Math.min(Math.abs(duration - totalDuration), Math.abs(duration - overlayTrigger)) - 1;

/** The film whose next one did not open. It may have gone for the next one's hooks, and then begins anew. */
let refused: FeedEntry["id"] | null = null;

/** Knows when the next film is to be offered, and goes on to it. */
export function createPlayNext(now: () => Surroundings) {
  let stage: Stage = "waiting";
  /** What is left to do if the next film does not open. */
  let afterRefusal: (() => void) | undefined;

  const enter = (next: Stage) => {
    stage = next;
    // An offer lasts no longer than the overlay that made it.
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

  /** Above the screens such a film stays the same one. */
  const followsItself = (item: NavigationItem | null): boolean =>
    item?.id === now().entry.id && now().navigator.videoModalState.visible;

  function playAgain(): void {
    enter("waiting");
    const player = playerManager.getInstanceController();
    player?.seekTo(0);
    player?.play();
  }

  /** Goes on to the next film, if there is one. Its screen takes a moment to open, in which nothing else may happen. */
  function dismiss(item: FeedEntry | null = null): void {
    if (stage === "leaving") return;
    const { navigator, mode } = now();
    const nextItem = navigator.videoModalState.playNextItem ?? item;
    if (followsItself(nextItem)) {
      playAgain();
      return;
    }
    enter(nextItem ? "leaving" : "waiting");
    if (!nextItem) return;
    logger.debug({ message: "OnDismiss: Navigate to next item", data: { nextItem, item } });
    const onRefused = () => {
      refused = now().entry.id;
      enter("refused");
      afterRefusal?.();
    };
    navigator.replaceTop(nextItem, { mode, onRefused });
  }

  return {
    check,
    dismiss,
    close() {
      logger.debug("OnClose: Emit close event, play next overlay should be dismissed");
      playerManager.close();
    },
    /** The film is over: the next one follows, or it closes. */
    end(close: () => void): void {
      const { playNextItem } = now().navigator.videoModalState;
      if (stage === "due" && playNextItem) {
        dismiss();
        if (followsItself(playNextItem)) return;
      }
      if (stage === "leaving") afterRefusal = close;
      else close();
    },
    /** A film begins: what was to follow another one is forgotten. */
    restart(): void {
      afterRefusal = undefined;
      enter(now().entry.id === refused ? "refused" : "waiting");
      refused = null;
    },
  };
}
