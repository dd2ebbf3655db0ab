import type { StoreOperation } from "../store/appStore";
import { findEndpointForUrl } from "./endpoints";
import { dropPipesData, loadPipesData } from "./loadPipesData";

/** Loads the feeds again whose requests contain this context key, because its value has changed. */
export function reloadFeedsWithKey(contextKey: string): StoreOperation<void> {
  return (dispatch, getState) => {
    const { orvoPipes, pipesEndpoints } = getState();
    for (const [url, { data, loading, riverId }] of Object.entries(orvoPipes)) {
      if (!data && !loading) continue;
      const endpoint = pipesEndpoints?.[findEndpointForUrl(url, pipesEndpoints) ?? ""];
      if (!endpoint?.context_obj?.some(({ key }) => key === contextKey)) continue;
      // The running request was sent with the old value.
      if (loading) dispatch(dropPipesData(url));
      const load = loadPipesData(url, { clearCache: true, riverId });
      if (load) void dispatch(load);
    }
  };
}
