import type { LayoutScreen } from "@sunvale/config/formats";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useScreenContext } from "@sunvale/foundation/navigation/screenHooks";
import {
  DATASOURCE_CHUNKS,
  getDatasourceUrl,
  ignoreComponentsWithClearCacheFlag,
  loadDatasources,
  usePipesContexts,
} from "@sunvale/foundation/pipes/riverFeeds";
import { useStoreDispatch } from "@sunvale/foundation/store/storeHooks";
import { type ComponentType, useEffect } from "react";
import type { RiverProps } from "../withRiver";

/** Lists of at most so many items, in their order. */
const split = <Item,>(items: readonly Item[], size: number): Item[][] =>
  Array.from({ length: Math.ceil(items.length / size) }, (_, chunk) =>
    items.slice(chunk * size, (chunk + 1) * size),
  );

/** Requests the feeds of all of a river's components when it opens, and draws nothing. */
function RiverFeeds({ river: { id, ui_components } }: { river: LayoutScreen }) {
  const navigator = useNavigation(true);
  const contexts = usePipesContexts(id, navigator.currentRoute);
  // Components use the entry that opened their screen, even if another one has been opened since.
  const entryContext = useScreenContext()?.entry ?? contexts.entryContext;
  const dispatch = useStoreDispatch();
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked for once, as the screen opens
  useEffect(() => {
    const urlOf = getDatasourceUrl({ navigator, ...contexts, entryContext });
    const urls = ignoreComponentsWithClearCacheFlag(ui_components ?? []).map(urlOf);
    const chunks = split(urls, DATASOURCE_CHUNKS).map((chunk) => chunk.flatMap((url) => url || []));
    loadDatasources(chunks, id, dispatch);
  }, []);
  return null;
}

/** Loads the feeds early, even for components that are not drawn yet. */
export const WithRiverFeedLoader = <Props extends RiverProps>(Component: ComponentType<Props>) =>
  function RiverFeedLoader(props: Props) {
    return (
      <>
        <RiverFeeds river={props.river} />
        <Component {...props} />
      </>
    );
  };
