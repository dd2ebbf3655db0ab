import { createListeners } from "@sunvale/host/listeners";
import { playerManager } from "../core/playerManager";

interface CountdownOptions {
  /** Seconds. */
  total: number;
  publish: (percents: number) => void;
  end: () => void;
}

export type Countdown = ReturnType<typeof createCountdown>;

const toPercents = (remaining: number, total: number): number =>
  remaining <= 0 ? 0 : Math.round((100 * (total - remaining)) / total);

/**
 * Counts the seconds until the next film in the film's own time: it stops while the film is paused, buffers or shows
 * an advert, and follows jumps.
 */
export function createCountdown({ total, publish, end }: CountdownOptions) {
  const changes = createListeners<void>();
  let remaining = total;
  /** The position of the film at which the next one starts. */
  let goal = Number.POSITIVE_INFINITY;
  let latest: number | undefined;

  function readRemaining(): number {
    const player = playerManager.getInstanceController();
    const position = player?.getContentPosition();
    if (!player || !position || player.isAd() || player.isPaused()) return remaining;
    if (position === latest) return remaining;
    latest = position;
    // After a jump into the last seconds the countdown is shorter, and after a jump back no longer than at first.
    goal = Math.min(goal, position + total, player.getContentDuration() || goal);
    return Math.round(goal - position);
  }

  return {
    getRemaining: () => remaining,
    subscribe: changes.subscribe,

    /** Returns the function that stops the countdown. */
    start(): () => void {
      const show = (seconds: number) => {
        remaining = seconds;
        publish(toPercents(remaining, total));
        changes.send();
        if (remaining > 0) return;
        stop();
        end();
      };
      const timer = setInterval(() => {
        const seconds = readRemaining();
        if (seconds !== remaining) show(seconds);
      }, 1000);
      const stop = () => clearInterval(timer);
      const first = readRemaining();
      // These may still be the last seconds of an advert or of the film before. They must not open the next film, nor
      // decide when it opens.
      if (first < total) goal = Number.POSITIVE_INFINITY;
      show(Math.max(first, Math.min(total, 1)));
      return stop;
    },
  };
}
