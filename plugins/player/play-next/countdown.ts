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
 * Counts the seconds until the next film. They pass as the film's own do: not while it is paused, waits or gives
 * way to an advert, and many at once when the viewer jumps.
 */
export function createCountdown({ total, publish, end }: CountdownOptions) {
  const changes = createListeners<void>();
  let remaining = total;
  /** The film's second in which the next one follows. */
  let goal = Number.POSITIVE_INFINITY;

  function readRemaining(): number {
    const player = playerManager.getInstanceController();
    const position = player?.getContentPosition();
    if (!player || !position || player.isAd() || player.isPaused()) return remaining;
    // Whoever jumps to the last seconds has no more than these, and whoever jumps back no more than all.
    goal = Math.min(goal, position + total, player.getContentDuration() || goal);
    return Math.round(goal - position);
  }

  return {
    getRemaining: () => remaining,
    subscribe: changes.subscribe,

    /** Gives the way out. */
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
      show(readRemaining());
      return stop;
    },
  };
}
