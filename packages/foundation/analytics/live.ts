import { entryType } from "../navigation/itemTypes";
import type { NavigationItem } from "../navigation/model";
import { getBoolFromConfigValue } from "../values/booleans";
import { getActivePlayerManager } from "./playerPort";

type Item = Pick<NavigationItem, "type" | "extensions"> | null | undefined;

export const hasLiveExtension = (entry: Item): boolean =>
  entry != null &&
  (entryType(entry) === "channel" ||
    getBoolFromConfigValue(entry.extensions?.live) ||
    getBoolFromConfigValue(entry.extensions?.isLive));

/** Neither a clock text such as "00:45:30" nor an empty text is a number. */
const toDecimal = (duration: unknown) => Number(String(duration).trim() || Number.NaN);

/** Streams without an end report a duration of zero or less. */
export const isLiveByDuration = (duration: unknown): boolean => toDecimal(duration) <= 0;

export const isEntryLive = (entry: Item): boolean =>
  hasLiveExtension(entry) || isLiveByDuration(entry?.extensions?.duration);

export const isLiveByManager = (): boolean =>
  isLiveByDuration(getActivePlayerManager()?.getDuration());

export const isLive = (entry: Item): boolean => isEntryLive(entry) || isLiveByManager();

/** The older rule, under which an unknown duration means live as well. */
export function isLiveLegacy(entry: Item): boolean {
  const duration = toDecimal(
    entry?.extensions?.duration ?? getActivePlayerManager()?.getDuration(),
  );
  return !(Math.floor(duration) > 0) || duration === Number.POSITIVE_INFINITY;
}
