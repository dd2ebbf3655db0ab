import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toFiniteNumberWithDefault } from "@sunvale/foundation/values/numbers";
import type { TvRailStyles } from "./styles";

const NO_ENTRIES: FeedEntry[] = [];

/** A limit below 0 leaves out the last entries; anything but a number means no limit. */
export function limitEntries(entries: FeedEntry[] = NO_ENTRIES, limit: unknown): FeedEntry[] {
  const count = Number(limit);
  return count ? entries.slice(0, count) : entries;
}

/** As many cells as the screen shows, and at least two, so that the focus can move on. */
export const cellsAtFirst = ({ screen, cellWidth }: TvRailStyles): number =>
  Math.max(2, toFiniteNumberWithDefault(5, Math.ceil(screen.width / cellWidth)));
