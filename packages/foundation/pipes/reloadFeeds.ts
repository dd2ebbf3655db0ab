import { HTTP_METHODS, type HttpMethod } from "../http/constants";
import type { StoreOperation } from "../store/appStore";
import type { StoreState } from "../store/model";
import { findEndpointForUrl } from "./endpoints";
import { cancelPipesRequest, dropPipesData, loadPipesData } from "./loadPipesData";

/** The context keys that the requests of a feed contain. */
export const contextKeysOf = (
  url: string,
  { pipesEndpoints }: Pick<StoreState, "pipesEndpoints">,
  methods: readonly HttpMethod[] = Object.values(HTTP_METHODS),
): string[] =>
  methods.flatMap((method) => {
    const endpoint = pipesEndpoints?.[findEndpointForUrl(url, pipesEndpoints, method) ?? ""];
    return endpoint?.context_obj?.map(({ key }) => key) ?? [];
  });

/**
 * Loads the feeds again whose requests contain this context key, because its value has changed. The old ones stay on
 * the screen until the new ones arrive.
 */
export function reloadFeedsWithKey(contextKey: string): StoreOperation<void> {
  return (dispatch, getState) => {
    const state = getState();
    for (const [url, { data, loading, riverId }] of Object.entries(state.orvoPipes)) {
      if (!contextKeysOf(url, state).includes(contextKey)) continue;
      // Only the components know what they post. Feeds that have not arrived were requested with the old value.
      const isPosted = contextKeysOf(url, state, [HTTP_METHODS.POST]).includes(contextKey);
      dispatch(isPosted || loading || !data ? dropPipesData(url) : cancelPipesRequest(url));
      const isWanted = !isPosted && (data || loading);
      const load = isWanted && loadPipesData(url, { clearCache: true, riverId });
      if (load) void dispatch(load);
    }
  };
}
