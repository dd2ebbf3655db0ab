import { dropFeedsWithKey } from "@sunvale/foundation/pipes/reloadFeeds";
import { getNamespaceAndKey } from "@sunvale/foundation/storage/contextKeyAddress";
import { ContextKeysManager } from "@sunvale/foundation/storage/contextKeysManager";
import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { appStore, type StoreDispatch } from "@sunvale/foundation/store/appStore";
import { nameViewer } from "@sunvale/plugins/shared/sync/listOwner";

/**
 * Removes what was requested with a stored value, such as an access token, when another viewer signs in or out. A
 * renewed token stands for the same viewer.
 */
export async function removeFeedsOfLastViewer(dispatch: StoreDispatch): Promise<void> {
  const endpoints = Object.values(appStore.get("pipesEndpoints") ?? {});
  const sent = endpoints.flatMap(({ context_obj }) => context_obj?.map(({ key }) => key) ?? []);
  // The app's own values have no namespace.
  const stored = [...new Set(sent)].filter((key) => key.includes("."));
  const values = await ContextKeysManager.instance.getKeys(stored);
  for (const contextKey of stored) {
    let viewer = nameViewer(values.get(contextKey));
    for (const storage of [localStorage, sessionStorage]) {
      storage.addListener(getNamespaceAndKey(contextKey), ({ value }) => {
        const next = nameViewer(value);
        if (next === viewer) return;
        viewer = next;
        dispatch(dropFeedsWithKey(contextKey));
      });
    }
  }
}
