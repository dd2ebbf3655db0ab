import type { UIComponentRecord } from "@sunvale/config/formats";

type WithRules = Pick<UIComponentRecord, "rules">;

/** Rules arrive as booleans or as their text. */
const isOn = (rule: unknown) => rule === true || rule === "true";

/** The feed is asked for anew each time its river is shown. */
export const clearsCacheOnReload = ({ rules }: WithRules) => isOn(rules?.clear_cache_on_reload);

const SHORTEST_REFRESH = 5;
const USUAL_REFRESH = 60;

export interface RefreshRule {
  /** As configured, for the log. */
  interval: unknown;
  /** Seconds. */
  period: number;
  isTooShort: boolean;
}

/** How often the feed is asked for again; null for never. */
export function refreshRule({ rules }: WithRules): RefreshRule | null {
  const interval = rules?.refreshing_interval ?? USUAL_REFRESH;
  if (!isOn(rules?.enable_data_refreshing) || interval === 0 || interval === "") return null;
  const seconds = Number(interval);
  const configured = Number.isFinite(seconds) ? seconds : USUAL_REFRESH;
  return {
    interval,
    period: Math.max(configured, SHORTEST_REFRESH),
    isTooShort: configured < SHORTEST_REFRESH,
  };
}

/** How many entries are shown; undefined for all. */
export function itemLimit({ rules }: WithRules): number | undefined {
  const limit = rules?.item_limit;
  if (limit === undefined || limit === null || limit === "" || limit === 0) return undefined;
  return Math.max(0, Number(limit) || 0);
}
