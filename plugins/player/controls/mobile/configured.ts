import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";

/** The row of buttons has room for this many. */
const ACTION_BUTTONS = 2;

/** The identifiers of action plugins, from a text separated by commas. */
export const actionButtonsOf = (configured: unknown): string[] =>
  (asText(configured) ?? "").split(",", ACTION_BUTTONS).map((identifier) => identifier.trim());

interface LiveStream {
  /** How far back the viewer can seek, in seconds; null until that is known. */
  seekableDuration: number | null;
  isCasting: boolean;
}

/** Live seeking is off for short windows, and while the film is cast. */
export const isLiveSeekingAllowed = (
  minimum: unknown,
  { seekableDuration, isCasting }: LiveStream,
): boolean => !isCasting && (seekableDuration ?? 0) >= toNumberWithDefaultZero(minimum);
