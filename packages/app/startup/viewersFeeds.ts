import { isPluginFeed } from "@sunvale/foundation/pipes/clients";
import { isAppsKey } from "@sunvale/foundation/pipes/contextValues";
import { FAVOURITES } from "@sunvale/foundation/pipes/dataSource";
import { dropPipesData } from "@sunvale/foundation/pipes/loadPipesData";
import { dropFeedsWithKey } from "@sunvale/foundation/pipes/reloadFeeds";
import { getNamespaceAndKey } from "@sunvale/foundation/storage/contextKeyAddress";
import { ContextKeysManager } from "@sunvale/foundation/storage/contextKeysManager";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { appStore, type StoreDispatch } from "@sunvale/foundation/store/appStore";
import { nameViewer } from "@sunvale/plugins/shared/sync/listOwner";

/** Whether a feed comes from the device, as the viewer's own lists do. */
const isFromDevice = (url: string) => isPluginFeed(url) || url === FAVOURITES;

/**
 * Removes what may belong to the last viewer when another one signs in or out: the feeds of plugins, and those that
 * were requested with a stored value, such as an access token, or with the ids of a list. A renewed token stands for
 * the same viewer.
 */
export async function removeFeedsOfLastViewer(dispatch: StoreDispatch): Promise<void> {
  const endpoints = Object.values(appStore.get("pipesEndpoints") ?? {});
  const sent = endpoints.flatMap(({ context_obj }) => context_obj?.map(({ key }) => key) ?? []);
  const personal = [...new Set(sent)].filter((key) => !isAppsKey(key));
  const removeFeeds = () => {
    for (const contextKey of personal) dispatch(dropFeedsWithKey(contextKey));
    const urls = Object.keys(appStore.get("orvoPipes"));
    for (const url of urls.filter(isFromDevice)) dispatch(dropPipesData(url));
  };
  const values = await ContextKeysManager.instance.getKeys(personal);
  for (const contextKey of personal) {
    let viewer = nameViewer(values.get(contextKey));
    for (const storage of [localStorage, sessionStorage]) {
      storage.addListener(getNamespaceAndKey(contextKey), ({ value }) => {
        const next = nameViewer(value);
        if (next === viewer) return;
        viewer = next;
        removeFeeds();
      });
    }
  }
}
