/*
 * Gives a pull to refresh control its spinner state and its handler. If the caller passes its own
 * update function, that function and the caller's flag are used; otherwise the handler reloads the
 * feeds itself and counts the answers.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import { OrvoPipesSearchContext } from "@sunvale/foundation/contexts/pipesContexts";
import { useCurrentScreenData, useScreenContext } from "@sunvale/foundation/navigation/screenHooks";
import { FAVOURITES, resolveDataSource } from "@sunvale/foundation/pipes/dataSource";
import { loadPipesData } from "@sunvale/foundation/pipes/loadPipesData";
import { useStoreDispatch } from "@sunvale/foundation/store/storeHooks";
import { useCallback, useState } from "react";

/** Requests the feeds of a screen's components again, and shows the spinner until all of them have been answered. */
export function usePullToRefresh(
  components: UIComponentRecord[],
  updateV1?: (refreshing: boolean) => void,
  isV1Refreshing = false,
) {
  const dispatch = useStoreDispatch();
  const riverId = useCurrentScreenData()?.id;
  const context = useScreenContext();
  const [query] = OrvoPipesSearchContext.useOrvoPipesContext();
  const [isRefreshing, setIsRefreshing] = useState(false);

  const reload = useCallback(() => {
    // Components without a source, or whose source resolves to no address, are left out here, so
    // the count below does not wait for them.
    const sources = components.flatMap(({ data }) => {
      const source = data?.source
        ? resolveDataSource(data, { entry: context?.entry, screen: context?.screen, query })
        : {};
      return source.url ? [{ ...source, url: source.url, data }] : [];
    });
    // The full number is set before the first request goes out, so an early answer cannot bring
    // the count to zero while others are still to be sent. With no sources, the spinner stays off.
    let left = sources.length;
    setIsRefreshing(left > 0);
    for (const { url, type, data } of sources) {
      const request = loadPipesData(url, {
        silentRefresh: true,
        clearCache: true,
        loadLocalFavorites: type === FAVOURITES,
        method: data?.method,
        bodyParams: data?.bodyParams,
        riverId,
        callback() {
          // Each reload has a count of its own, held by this closure.
          left -= 1;
          if (left === 0) setIsRefreshing(false);
        },
      });
      if (request) dispatch(request);
    }
  }, [components, context, query, riverId, dispatch]);

  return updateV1
    ? { refreshing: isV1Refreshing, onRefresh: () => updateV1(true) }
    : { refreshing: isRefreshing, onRefresh: reload };
}
