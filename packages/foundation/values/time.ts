const SECONDS_PER_DAY = 24 * 60 * 60;

export const force2Digits = (number: number): string => String(number).padStart(2, "0");

/** The hours, minutes and seconds of the time of day that is this many seconds after (or before) midnight. */
function timeOfDay(seconds: number): [hours: number, minutes: number, seconds: number] {
  const wrapped = ((Math.floor(seconds) % SECONDS_PER_DAY) + SECONDS_PER_DAY) % SECONDS_PER_DAY;
  const rest = Number.isNaN(wrapped) ? 0 : wrapped;
  return [Math.floor(rest / 3600), Math.floor(rest / 60) % 60, rest % 60];
}

/** As in "01:02:05"; "00:00:00" for what is not a number. */
export const secondsToTime = (seconds: number): string =>
  timeOfDay(seconds).map(force2Digits).join(":");

/** As in "1:02:05" or "2:05"; takes seconds, despite its name. */
export function millisecondsToTime(seconds: number): string {
  const [hours, ...rest] = timeOfDay(seconds);
  const [first, ...later] = hours > 0 ? [hours, ...rest] : rest;
  return [first, ...later.map(force2Digits)].join(":");
}
