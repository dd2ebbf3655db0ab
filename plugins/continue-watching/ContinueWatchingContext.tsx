import { GeneralContextResolver } from "@sunvale/foundation/pipes/contextResolver";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { reloadFeedsWithKey } from "@sunvale/foundation/pipes/reloadFeeds";
import { usePickFromState, useStoreDispatch } from "@sunvale/foundation/store/storeHooks";
import { asText } from "@sunvale/foundation/values/text";
import { provideAround } from "@sunvale/rendering/actions/provideAround";
import type { ActionContextValue } from "@sunvale/rendering/actions/useActions";
import { createContext, type ReactNode, useEffect, useMemo, useState } from "react";
import { getStorageData, urlSchemeFromAppData } from "../shared/sync/places";
import { useReadingOnReturn } from "../shared/sync/renewal";
import { Manager } from "./Manager";
import { type ContinueWatchingConfig, getPluginConfigurations } from "./manifest";
import { logger, PLUGIN_IDENTIFIER } from "./records";
import { setDebugItem } from "./storage";

interface ContinueWatchingValue extends ActionContextValue {
  setItem?: (entry: FeedEntry) => Promise<void>;
  getItem?: (entry: FeedEntry) => FeedEntry | null;
}

export const Context = createContext<ContinueWatchingValue>({});

/** Stores a mock viewer's identifier, for development without a sign-in. */
function writeMockUser(config: ContinueWatchingConfig): void {
  const { debug_mock_user_id_enabled, debug_mock_user_id_value: value } = config;
  const place = getStorageData(config.user_identifier_storage_key);
  if (debug_mock_user_id_enabled !== "on" || !value || !place) return;
  setDebugItem(place.key, value, place.namespace).catch((error: unknown) =>
    logger.warning({ message: "The mock user cannot be stored", data: { error } }),
  );
}

/** Configures the list, and provides it to all components within. */
function ContinueWatching({ children }: { children?: ReactNode }) {
  const { plugins, appData } = usePickFromState(["plugins", "appData"]);
  const config = useMemo(() => getPluginConfigurations(plugins), [plugins]);
  const [state, setState] = useState<readonly FeedEntry[]>([]);
  const manager = Manager.getInstance();

  // biome-ignore lint/correctness/useExhaustiveDependencies: the resolver is registered once
  useEffect(() => {
    const resolvers = GeneralContextResolver.getInstance();
    resolvers.addResolver(PLUGIN_IDENTIFIER, { resolve: manager.resolveContext });
    return () => resolvers.removeResolver(PLUGIN_IDENTIFIER);
  }, []);

  useReadingOnReturn(manager.renew);

  const dispatch = useStoreDispatch();
  useEffect(
    () =>
      manager.changedElsewhere.subscribe(() =>
        dispatch(reloadFeedsWithKey(`${PLUGIN_IDENTIFIER}.ids`)),
      ),
    [dispatch, manager],
  );

  const language = asText(appData.languageCode) ?? asText(appData.languageLocale) ?? "en";
  // biome-ignore lint/correctness/useExhaustiveDependencies: the language of the start stays
  useEffect(() => {
    writeMockUser(config);
    manager.setConfiguration({ ...config, urlScheme: urlSchemeFromAppData(appData) }, language);
  }, [config]);

  const value = useMemo<ContinueWatchingValue>(
    () => ({
      state,
      async getInitialState() {
        setState(await manager.start());
        return true;
      },
      async setItem(entry) {
        setState(await manager.setItem(entry));
      },
      getItem: (entry) => manager.getItem(entry),
      getDecoratedItem: manager.getDecoratedItem,
      addDataSourceListener: manager.addDataSourceListener,
    }),
    [state, manager],
  );
  return <Context value={value}>{children}</Context>;
}

export const ContinueWatchingContextProvider = provideAround(ContinueWatching);
