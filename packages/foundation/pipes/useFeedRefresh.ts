import type { UIComponentRecord } from "@sunvale/config/formats";
import { useEffect } from "react";
import { refreshRule } from "./componentRules";
import { feedRefreshLogger as logger } from "./loggers";

/** Components whose refreshing was stopped. Their data is old when they are shown again. */
const stoppedRefreshes = new Set<string>();

/** Reloads a component's feed regularly while it is shown, if its rules say so. */
export function useFeedRefresh({
  reloadData,
  component,
}: {
  reloadData: (() => void) | undefined;
  component: Pick<UIComponentRecord, "id" | "rules" | "data">;
}): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the rules count as they are when the feed changes
  useEffect(() => {
    const rule = refreshRule(component);
    if (!rule) return;
    if (typeof reloadData !== "function") {
      // A component with a source gets the function as soon as its feed is requested.
      if (!component.data?.source)
        logger.warning("reloadData is missing: feed refreshing will not work properly");
      return;
    }
    if (rule.isTooShort) {
      logger.warning(
        `You set your feed refresh interval to ${rule.interval} when minimum value is 5seconds.Your feed will refresh after 5seconds.`,
      );
    }
    const { id } = component;
    if (stoppedRefreshes.has(id)) reloadData();
    const timer = setInterval(() => reloadData(), rule.period * 1000);
    return () => {
      stoppedRefreshes.add(id);
      clearInterval(timer);
    };
  }, [reloadData]);
}
