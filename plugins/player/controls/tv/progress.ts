import type { Player } from "../../core/instance/Player";
import { formatTimeDisplay } from "../playTime";

/** The time that the film has played; empty without a player. */
export const elapsedText = (player: Player | null): string =>
  player ? formatTimeDisplay(player.getContentPosition()) : "";

/** The remaining time; empty when it is unknown or infinite. */
export function remainingText(player: Player | null): string {
  const duration = player?.getContentDuration() ?? 0;
  const rest = duration - (player?.getContentPosition() ?? 0);
  return duration > 0 && rest >= 0 && !player?.isLive() ? formatTimeDisplay(rest) : "";
}

export function playedPercentage(player: Player | null): number {
  const position = player?.getContentPosition() ?? 0;
  const duration = player?.getContentDuration() ?? 0;
  return duration > 0 && position <= duration ? (position / duration) * 100 : 0;
}
