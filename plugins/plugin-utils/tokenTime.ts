/** The current time in whole seconds since 1970, the unit of tokens. */
export const nowInSeconds = (): number => Math.floor(Date.now() / 1000);

export const isTokenExpired = (time: number): boolean => time < nowInSeconds();

/** The time in this many seconds; some servers send the number as a text. */
export function unixTimestampFromNowAppendingTimestamp(delta: unknown): number {
  const seconds = typeof delta === "string" ? Number(delta) : delta;
  if (typeof seconds !== "number" || Number.isNaN(seconds)) {
    throw new Error(`Invalid delta value, got: ${delta}, expected number`);
  }
  return nowInSeconds() + seconds;
}
