import { HTTP_METHODS, type HttpMethod } from "../http/constants";
import type { StoreOperation } from "../store/appStore";
import type { StoreState } from "../store/model";
import { findEndpointForUrl } from "./endpoints";
import { cancelPipesRequest, dropPipesData, loadPipesData } from "./loadPipesData";

const METHODS = Object.values(HTTP_METHODS);

/** The stored feeds whose requests contain this context key. */
function feedsWithKey(
  contextKey: string,
  methods: readonly HttpMethod[],
  { orvoPipes, pipesEndpoints }: StoreState,
): string[] {
  const isSent = (url: string, method: HttpMethod) =>
    pipesEndpoints?.[findEndpointForUrl(url, pipesEndpoints, method) ?? ""]?.context_obj?.some(
      ({ key }) => key === contextKey,
    );
  return Object.keys(orvoPipes).filter((url) => methods.some((method) => isSent(url, method)));
}

/** Removes the feeds whose requests contain this context key. Components that show them request them anew. */
export function dropFeedsWithKey(contextKey: string, methods = METHODS): StoreOperation<void> {
  return (dispatch, getState) => {
    for (const url of feedsWithKey(contextKey, methods, getState())) dispatch(dropPipesData(url));
  };
}

/**
 * Loads the feeds again whose requests contain this context key, because its value has changed. The old ones stay on
 * the screen until the new ones arrive.
 */
export function reloadFeedsWithKey(contextKey: string): StoreOperation<void> {
  return (dispatch, getState) => {
    // Only the components know what they post.
    dispatch(dropFeedsWithKey(contextKey, [HTTP_METHODS.POST]));
    for (const url of feedsWithKey(contextKey, [HTTP_METHODS.GET], getState())) {
      const { data, loading, error, riverId } = getState().orvoPipes[url] ?? {};
      // Whoever shows a feed that was refused with the old value requests it anew.
      if (!data && error) dispatch(dropPipesData(url));
      if (!data && !loading) continue;
      // The running request was sent with the old value.
      dispatch(loading ? dropPipesData(url) : cancelPipesRequest(url));
      const load = loadPipesData(url, { clearCache: true, riverId });
      if (load) void dispatch(load);
    }
  };
}
