import type { UIComponentRecord } from "@sunvale/config/formats";
import { useEffect } from "react";
import { OrvoPipesEntryContext } from "../contexts/entryContext";
import { OrvoPipesScreenContext, OrvoPipesSearchContext } from "../contexts/pipesContexts";
import { getMethod } from "../http/getMethod";
import type { Navigator } from "../navigation/model";
import { useNavigation } from "../navigation/navigationContext";
import type { StoreDispatch } from "../store/appStore";
import { useActions } from "../store/storeHooks";
import { clearsCacheOnReload } from "./componentRules";
import { type DataSource, FAVOURITES, resolveDataSource } from "./dataSource";
import { clearPipesData, loadPipesData } from "./loadPipesData";

/** How many feeds a river asks for together. */
export const DATASOURCE_CHUNKS = 10;

export interface PipesContexts {
  entryContext: unknown;
  searchContext: string;
  screenContext: unknown;
}

/** Loads the chunks one after another, the feeds of each together. */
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
 * The address of a component's feed, or what gives it for each component. Feeds that an address alone does not
 * get have none here: the favourites, which are the device's, and those that are posted for.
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
  !riverId || route.split("/").at(-1) === riverId;

export function usePipesContexts(riverId: string | undefined, currentRoute: string): PipesContexts {
  const isCurrent = riverIsCurrentRoute(riverId, currentRoute);
  const route = isCurrent ? currentRoute : `${currentRoute}/river/${riverId}`;
  const [entryContext] = OrvoPipesEntryContext.useOrvoPipesContext(route, !isCurrent);
  const [searchContext] = OrvoPipesSearchContext.useOrvoPipesContext();
  const [screenContext] = OrvoPipesScreenContext.useOrvoPipesContext();
  return { entryContext, searchContext, screenContext };
}

/** The components whose feeds a river asks for before they are drawn. */
export const ignoreComponentsWithClearCacheFlag = <
  Component extends Pick<UIComponentRecord, "rules">,
>(
  components: readonly Component[],
): Component[] => components.filter(({ rules }) => rules?.clear_cache_on_reload !== true);

/** When the river goes away, so do the feeds of the components that want fresh data each time. */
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
