import type { UIComponentRecord } from "@sunvale/config/formats";
import {
  type ComponentType,
  useEffect,
  useInsertionEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { useStore } from "react-redux";
import { OrvoPipesSearchContext } from "../contexts/pipesContexts";
import { useNavigation } from "../navigation/navigationContext";
import { useScreenContext } from "../navigation/screenHooks";
import { moduleOperation } from "../plugins/operations";
import { favoritesListener } from "../storage/favorites";
import type { StoreState } from "../store/model";
import { findDataSourcePlugin } from "./clients";
import { clearsCacheOnReload, itemLimit } from "./componentRules";
import { type DataSource, FAVOURITES, resolveDataSource } from "./dataSource";
import { feedFrom } from "./feedForm";
import { requiresContext } from "./inflation";
import type { FeedOptions } from "./loadPipesData";
import type { Feed, OrvoPipesData } from "./model";
import { type FeedLoaderResult, type ReloadData, useFeedLoader } from "./useFeedLoader";
import { useFeedRefresh } from "./useFeedRefresh";
import { useSupersededFeed } from "./useSupersededFeed";

/** The properties that the connector reads and passes on. */
export interface ConnectorProps {
  component: UIComponentRecord;
  /** The screen of the component, which may be inside the open one. */
  riverId?: string;
  /** Takes precedence over the component's own data. */
  feedUrl?: string | null;
  /** For components that create their feed themselves. */
  getStaticComponentFeed?: (request: {
    index: number;
    component: UIComponentRecord;
  }) => Promise<Feed>;
  componentIndex: number;
  /** Whether the component's screen is inside another one. */
  isScreenWrappedInContainer?: boolean;
}

export interface ConnectedProps {
  orvoPipesData: OrvoPipesData;
  reloadData?: ReloadData;
  loadNextData?: () => void;
}

/** Finds and loads a component's feed, keeps it up to date, and passes its state to the component. */
export function orvoPipesDataConnector<Props extends ConnectorProps & Partial<ConnectedProps>>(
  Component: ComponentType<Props>,
): ComponentType<Props> {
  return function DataConnector(props) {
    const { component } = props;
    const source = useDataSource(props);
    const isFavourites = source.type === FAVOURITES;
    const loader = useFeedLoader({
      feedUrl: source.url,
      pipesOptions: loadOptions(props, isFavourites),
    });
    const { reloadData, loadNext } = loader;
    useDataSourceChanges(source.url, reloadData);
    useFavouritesChanges(isFavourites, reloadData);
    useFeedRefresh({ reloadData, component });
    useSupersededFeed(source.url, requiresContext("search", component.data?.mapping));
    const orvoPipesData = useHandedDownData(loader, useStaticFeed(props), component);
    return (
      <Component
        {...props}
        orvoPipesData={orvoPipesData}
        reloadData={reloadData}
        loadNextData={loadNext}
      />
    );
  };
}

function useDataSource({
  component,
  feedUrl,
  isScreenWrappedInContainer,
}: ConnectorProps): DataSource {
  const { currentRoute } = useNavigation();
  const context = useScreenContext();
  const [query] = OrvoPipesSearchContext.useOrvoPipesContext();
  const { entry, screen } = (isScreenWrappedInContainer && context?.nested) || (context ?? {});
  // biome-ignore lint/correctness/useExhaustiveDependencies: a component's record changes only with its id
  return useMemo(
    () =>
      feedUrl ? { url: feedUrl } : resolveDataSource(component.data, { entry, screen, query }),
    [component.id, feedUrl, currentRoute, entry, screen, query],
  );
}

const loadOptions = (
  { component, riverId }: ConnectorProps,
  isFavourites: boolean,
): FeedOptions => ({
  riverId,
  clearCache: isFavourites,
  loadLocalFavorites: isFavourites,
  silentRefresh: !clearsCacheOnReload(component),
  method: component.data?.method ?? "get",
  bodyParams: component.data?.bodyParams ?? {},
});

/** Plugins that serve feeds report changes of their feeds. */
function useDataSourceChanges(url: string | undefined, reloadData: ReloadData | undefined): void {
  const store = useStore<StoreState>();
  useEffect(() => {
    if (!url?.includes("pipesv2://") || !reloadData) return;
    const { module } = findDataSourcePlugin(url, store.getState().plugins) ?? {};
    const unsubscribe = moduleOperation(module, "addDataSourceListener")?.(reloadData);
    return () => {
      if (typeof unsubscribe === "function") unsubscribe();
    };
  }, [url, reloadData, store]);
}

function useFavouritesChanges(isFavourites: boolean, reloadData: ReloadData | undefined): void {
  useEffect(() => {
    if (!isFavourites || !reloadData) return;
    favoritesListener.on("FAVORITES_CHANGED", reloadData);
    return () => {
      favoritesListener.removeHandler("FAVORITES_CHANGED", reloadData);
    };
  }, [isFavourites, reloadData]);
}

function useStaticFeed({
  component,
  componentIndex,
  getStaticComponentFeed,
}: ConnectorProps): OrvoPipesData | null {
  const [feed, setFeed] = useState<OrvoPipesData>({
    url: `static://component?id=${component.id}&position=${component.position}`,
    loading: true,
    data: null,
    error: null,
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked for once
  useEffect(() => {
    let isWanted = true;
    const settle = (change: Partial<OrvoPipesData>) => {
      if (isWanted) setFeed((current) => ({ ...current, ...change, loading: false }));
    };
    getStaticComponentFeed?.({ index: componentIndex, component }).then(
      (feed) => settle({ data: feedFrom(feed) ?? null }),
      (error: unknown) => settle({ error }),
    );
    return () => {
      isWanted = false;
    };
  }, []);
  return getStaticComponentFeed ? feed : null;
}

/** The same object until there is something new to show. A failure alone shows nothing new, but its end does. */
function useHandedDownData(
  loader: FeedLoaderResult,
  staticFeed: OrvoPipesData | null,
  component: UIComponentRecord,
): OrvoPipesData {
  const { loading, url, data: whole, error } = staticFeed && !loader.url ? staticFeed : loader;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a component's record changes only with its id
  const data = useMemo(() => limitEntries(whole, component), [whole]);
  const shown = useRef<OrvoPipesData>(null);
  const { current } = shown;
  // If the feed is there, an earlier screen's failure to refresh it does not matter.
  const failure = current || !data ? error : undefined;
  const next = { error: failure, loading, url: url ?? undefined, data };
  const isNew =
    current?.loading !== loading ||
    current.url !== next.url ||
    current.data !== data ||
    (current.error && !error);
  const handed = isNew ? next : current;
  useInsertionEffect(() => {
    shown.current = handed;
  });
  return handed;
}

function limitEntries(feed: Feed | null, component: UIComponentRecord): Feed | null {
  const limit = itemLimit(component);
  return feed?.entry && limit !== undefined && limit < feed.entry.length
    ? { ...feed, entry: feed.entry.slice(0, limit) }
    : feed;
}
