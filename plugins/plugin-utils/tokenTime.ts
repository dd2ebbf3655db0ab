/** In whole seconds since 1970, as tokens tell their times. */
export const nowInSeconds = (): number => Math.floor(Date.now() / 1000);

export const isTokenExpired = (time: number): boolean => time < nowInSeconds();

/** The time that lies this many seconds ahead; servers also write their number as a text. */
export function unixTimestampFromNowAppendingTimestamp(delta: unknown): number {
  const seconds = typeof delta === "string" ? Number(delta) : delta;
  if (typeof seconds !== "number" || Number.isNaN(seconds)) {
    throw new Error(`Invalid delta value, got: ${delta}, expected number`);
  }
  return nowInSeconds() + seconds;
}
