import type { UIComponentRecord } from "@sunvale/config/formats";
import { populateConfigurationValues } from "@sunvale/config/values/populate";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toBooleanWithDefaultTrue } from "@sunvale/foundation/values/booleans";
import { useCellClick } from "@sunvale/rendering/taps/useCellClick";
import { useMemo } from "react";
import type { ComponentManifest } from "./componentConfiguration";

const NO_ENTRIES: FeedEntry[] = [];

/** The entries within a limit; only a positive number is a limit. */
export function itemLimitForData(
  entries: FeedEntry[] | undefined = NO_ENTRIES,
  itemLimit: unknown,
): FeedEntry[] {
  const limit = Number(itemLimit);
  return limit > 0 && limit < entries.length ? entries.slice(0, limit) : entries;
}

/** The action of a press on a component's cells; none where its rules forbid to select them. */
export function usePress(
  component: UIComponentRecord,
  getManifest: () => ComponentManifest,
): (entry: FeedEntry) => void {
  const open = useCellClick({ component });
  const isSelectable = useMemo(() => {
    const rules = populateConfigurationValues(getManifest().rules.fields, component.rules);
    return toBooleanWithDefaultTrue(rules.component_cells_selectable);
  }, [component.rules, getManifest]);
  return (entry) => {
    if (isSelectable) open(entry);
  };
}
