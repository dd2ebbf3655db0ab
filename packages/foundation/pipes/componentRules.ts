import type { UIComponentRecord } from "@sunvale/config/formats";
import { LONGEST_TIMER } from "../events/timeLimit";
import { getBoolFromConfigValue } from "../values/booleans";

type WithRules = Pick<UIComponentRecord, "rules">;

/** Whether the feed is requested again each time its river is shown. */
export const clearsCacheOnReload = ({ rules }: WithRules) =>
  getBoolFromConfigValue(rules?.clear_cache_on_reload);

const SHORTEST_REFRESH = 5;
const USUAL_REFRESH = 60;
const LONGEST_REFRESH = LONGEST_TIMER / 1000;

export interface RefreshRule {
  /** The configured value, for the log. */
  interval: unknown;
  /** Seconds. */
  period: number;
  isTooShort: boolean;
}

/** The rule for requesting the feed regularly; null if it is only requested once. */
export function refreshRule({ rules }: WithRules): RefreshRule | null {
  const interval = rules?.refreshing_interval ?? USUAL_REFRESH;
  if (!getBoolFromConfigValue(rules?.enable_data_refreshing) || interval === 0 || interval === "")
    return null;
  const seconds = Number(interval);
  const configured = Number.isFinite(seconds) ? seconds : USUAL_REFRESH;
  return {
    interval,
    period: Math.min(Math.max(configured, SHORTEST_REFRESH), LONGEST_REFRESH),
    isTooShort: configured < SHORTEST_REFRESH,
  };
}

/** The number of entries to show; undefined for all. */
export function itemLimit({ rules }: WithRules): number | undefined {
  const limit = rules?.item_limit;
  if (!limit) return undefined;
  return Math.max(0, Number(limit) || 0);
}
