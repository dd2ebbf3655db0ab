import type { DataSourceMapping } from "@sunvale/config/formats";
import { useMemo } from "react";
import { OrvoPipesEntryContext } from "../contexts/entryContext";
import { OrvoPipesScreenContext, OrvoPipesSearchContext } from "../contexts/pipesContexts";
import { useNavigation } from "../navigation/navigationContext";
import { getInflatedDataSourceUrl, getSearchContext } from "./inflation";

/** Fills the address from the entry, screen and search of the route on which the component was first drawn. */
export function useInflatedUrl({
  feedUrl,
  mapping,
}: {
  feedUrl?: string | null;
  mapping?: DataSourceMapping | null;
}): string | null | undefined {
  const { currentRoute } = useNavigation(true);
  const [entry] = OrvoPipesEntryContext.useOrvoPipesContext(currentRoute);
  const [query] = OrvoPipesSearchContext.useOrvoPipesContext();
  const [screen] = OrvoPipesScreenContext.useOrvoPipesContext();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a feed stays when only the contexts change
  return useMemo(() => {
    if (!mapping) return feedUrl;
    const contexts = { entry, screen, search: getSearchContext(query, mapping) };
    return getInflatedDataSourceUrl({ source: feedUrl, mapping, contexts });
  }, [feedUrl, mapping]);
}
