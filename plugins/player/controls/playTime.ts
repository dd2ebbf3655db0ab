import { force2Digits } from "@sunvale/foundation/values/time";

/** Seconds as "01:05", or "01:02:05" from an hour on; unknown times as "00:00". */
export function formatTimeDisplay(seconds: number | null | undefined): string {
  const time = Math.floor(seconds ?? 0);
  const hours = Math.floor(time / 3600);
  const rest = [Math.floor(time / 60) % 60, time % 60];
  return (hours === 0 ? rest : [hours, ...rest]).map(force2Digits).join(":");
}
