import type { StoreOperation } from "../store/appStore";
import { findEndpointForUrl } from "./endpoints";
import { loadPipesData } from "./loadPipesData";

/** Loads the feeds again whose requests contain this context key, because its value has changed. */
export function reloadFeedsWithKey(contextKey: string): StoreOperation<void> {
  return (dispatch, getState) => {
    const { orvoPipes, pipesEndpoints } = getState();
    for (const [url, { data, riverId }] of Object.entries(orvoPipes)) {
      const endpoint = data && pipesEndpoints?.[findEndpointForUrl(url, pipesEndpoints) ?? ""];
      if (!endpoint?.context_obj?.some(({ key }) => key === contextKey)) continue;
      const load = loadPipesData(url, { clearCache: true, riverId });
      if (load) void dispatch(load);
    }
  };
}
