import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";

/** There is room for so many in the row of buttons. */
const ACTION_BUTTONS = 2;

/** The identifiers of action plugins, from a text in which commas part them. */
export const actionButtonsOf = (configured: unknown): string[] =>
  (asText(configured) ?? "").split(",", ACTION_BUTTONS).map((identifier) => identifier.trim());

interface LiveStream {
  /** How far back it can be sought, in seconds; null until that is known. */
  seekableDuration: number | null;
  isCasting: boolean;
}

/** A short window is not worth a bar, and what plays elsewhere cannot be sought from here. */
export const isLiveSeekingAllowed = (
  minimum: unknown,
  { seekableDuration, isCasting }: LiveStream,
): boolean => !isCasting && (seekableDuration ?? 0) >= toNumberWithDefaultZero(minimum);
