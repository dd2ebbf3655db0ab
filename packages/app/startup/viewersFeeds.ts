import { isAppsKey } from "@sunvale/foundation/pipes/contextValues";
import { dropPipesData } from "@sunvale/foundation/pipes/loadPipesData";
import { contextKeysOf } from "@sunvale/foundation/pipes/reloadFeeds";
import { getNamespaceAndKey } from "@sunvale/foundation/storage/contextKeyAddress";
import { ContextKeysManager } from "@sunvale/foundation/storage/contextKeysManager";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { appStore, type StoreDispatch } from "@sunvale/foundation/store/appStore";
import { AuthDataKeys, loginFlowNamespaceFallback } from "@sunvale/plugins/login/authDataKeys";
import { nameViewer } from "@sunvale/plugins/shared/sync/listOwner";

/** The token of the app's own sign-in. Plugins that provide feeds may send it, too, where no endpoint names it. */
const TOKEN = `${loginFlowNamespaceFallback}.${AuthDataKeys.access_token}`;

/** Whether a feed comes from the device or one of its plugins, as the viewer's own lists do. */
const isFromDevice = (url: string) => !/^https?:/i.test(url);

/**
 * Removes what may belong to the last viewer when another one signs in or out: the feeds of plugins, and those that
 * were requested with a stored value, such as an access token, or with the ids of a list. A renewed token stands for
 * the same viewer.
 */
export async function removeFeedsOfLastViewer(dispatch: StoreDispatch): Promise<void> {
  const endpoints = Object.values(appStore.get("pipesEndpoints") ?? {});
  const sent = endpoints.flatMap(({ context_obj }) => context_obj?.map(({ key }) => key) ?? []);
  const personal = [...new Set([TOKEN, ...sent])].filter((key) => !isAppsKey(key));
  const removeFeeds = () => {
    const state = appStore.get(["orvoPipes", "pipesEndpoints"]);
    for (const url of Object.keys(state.orvoPipes)) {
      const isPersonal = isFromDevice(url) || !contextKeysOf(url, state).every(isAppsKey);
      if (isPersonal) dispatch(dropPipesData(url));
    }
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
