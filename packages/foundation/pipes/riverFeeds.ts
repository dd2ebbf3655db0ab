import type { UIComponentRecord } from "@sunvale/config/formats";
import { useEffect } from "react";
import { OrvoPipesEntryContext } from "../contexts/entryContext";
import { OrvoPipesScreenContext, OrvoPipesSearchContext } from "../contexts/pipesContexts";
import { getMethod } from "../http/getMethod";
import type { Navigator } from "../navigation/model";
import { useNavigation } from "../navigation/navigationContext";
import { getPathAttributes, routePair } from "../navigation/routes";
import type { StoreDispatch } from "../store/appStore";
import { useActions } from "../store/storeHooks";
import { clearsCacheOnReload } from "./componentRules";
import { type DataSource, FAVOURITES, resolveDataSource } from "./dataSource";
import { clearPipesData, loadPipesData } from "./loadPipesData";

/** The number of feeds that a river requests at the same time. */
export const DATASOURCE_CHUNKS = 10;

export interface PipesContexts {
  entryContext: unknown;
  searchContext: string;
  screenContext: unknown;
}

/** Loads the chunks one after the other, and the feeds of each chunk at the same time. */
export async function loadDatasources(
  chunks: readonly (readonly string[])[],
  riverId: string | undefined,
  dispatch: StoreDispatch,
): Promise<void> {
  for (const urls of chunks) {
    await Promise.all(
      urls.map((url) => {
        const load = loadPipesData(url, { riverId });
        return load && dispatch(load);
      }),
    );
  }
}

type WithData = Pick<UIComponentRecord, "data">;
type FeedSurroundings = PipesContexts & { navigator: Pick<Navigator, "screenData"> };

function sourceOf({ data }: WithData, surroundings: FeedSurroundings): DataSource {
  const { navigator, entryContext: entry, searchContext: query, screenContext } = surroundings;
  return resolveDataSource(data, { entry, screen: screenContext ?? navigator.screenData, query });
}

/**
 * The address of a component's feed, or the function that finds it for each component. It is undefined for feeds that
 * cannot be loaded by an address alone: the device's favourites, and feeds that need a POST request.
 */
export function getDatasourceUrl(
  surroundings: FeedSurroundings,
): (component: WithData) => string | undefined;
export function getDatasourceUrl(
  surroundings: FeedSurroundings,
  component: WithData,
): string | undefined;
export function getDatasourceUrl(surroundings: FeedSurroundings, component?: WithData) {
  const urlOf = (asked: WithData) => {
    const { type, url } = sourceOf(asked, surroundings);
    const isGot = type !== FAVOURITES && getMethod({ method: asked.data?.method }) === "get";
    return isGot ? url : undefined;
  };
  return component ? urlOf(component) : urlOf;
}

export const riverIsCurrentRoute = (riverId: string | undefined, route: string): boolean =>
  !riverId || getPathAttributes({ pathname: route }).at(-1)?.screenId === riverId;

export function usePipesContexts(riverId: string | undefined, currentRoute: string): PipesContexts {
  const isCurrent = riverIsCurrentRoute(riverId, currentRoute);
  const route = isCurrent ? currentRoute : `${currentRoute}${routePair("river", riverId)}`;
  const [entryContext] = OrvoPipesEntryContext.useOrvoPipesContext(route, !isCurrent);
  const [searchContext] = OrvoPipesSearchContext.useOrvoPipesContext();
  const [screenContext] = OrvoPipesScreenContext.useOrvoPipesContext();
  return { entryContext, searchContext, screenContext };
}

/** The components whose feeds a river requests before they are drawn. */
export const ignoreComponentsWithClearCacheFlag = <
  Component extends Pick<UIComponentRecord, "rules">,
>(
  components: readonly Component[],
): Component[] => components.filter(({ rules }) => rules?.clear_cache_on_reload !== true);

/** When the river is closed, empties the feeds of components that need fresh data each time. */
export function usePipesCacheReset(
  riverId: string | undefined,
  components: readonly UIComponentRecord[] | null | undefined,
): void {
  const navigator = useNavigation(true);
  const contexts = usePipesContexts(riverId, navigator.currentRoute);
  const { clearPipesData: clear } = useActions({ clearPipesData });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the addresses are those under which the feeds were loaded
  useEffect(() => {
    return () => {
      for (const component of components ?? []) {
        if (clearsCacheOnReload(component) && component.data?.source) {
          clear(sourceOf(component, { navigator, ...contexts }).url, { riverId });
        }
      }
    };
  }, []);
}
