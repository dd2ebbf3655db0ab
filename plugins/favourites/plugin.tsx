import { OrvoHookModalContext } from "@sunvale/foundation/contexts/hookModalContext";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { GeneralContextResolver } from "@sunvale/foundation/pipes/contextResolver";
import { usePluginConfiguration } from "@sunvale/foundation/plugins/configurationHooks";
import { followFavorites, getShownFavorites } from "@sunvale/foundation/storage/favorites";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { isTV } from "@sunvale/host/platform";
import { provideAround } from "@sunvale/rendering/actions/provideAround";
import type { ActionContextValue } from "@sunvale/rendering/actions/useActions";
import { createContext, type ReactNode, useContext, useEffect } from "react";
import { urlSchemeFromAppData } from "../shared/sync/places";
import { useReadingOnReturn } from "../shared/sync/renewal";
import { FavouritesManager } from "./FavouritesManager";
import { FAVOURITES_ACTION, getManifest } from "./manifest";

const manager = FavouritesManager.instance;

const VALUE: ActionContextValue = {
  isActionAvailable: manager.isActionAvailable,
  state: manager.getState,
  getInitialState: manager.start,
  invokeAction: manager.invokeAction,
  initialEntryState: manager.getEntryState,
  addListeners: manager.addDataSourceListener,
  addListener: manager.addListener,
};

const Context = createContext<ActionContextValue>({
  invokeAction: () => {},
  getInitialState: async () => {},
});

/** Configures the list, and provides it to all components within. */
function Favourites({ children }: { children?: ReactNode }) {
  const { appData } = usePickFromState(["appData"]);
  const navigator = useNavigation();
  const modal = useContext(OrvoHookModalContext.baseContext);
  const { configurationFields, localizations } = usePluginConfiguration(
    FAVOURITES_ACTION,
    getManifest(),
  );

  useEffect(() => {
    const resolvers = GeneralContextResolver.getInstance();
    resolvers.addResolver(FAVOURITES_ACTION, { resolve: manager.resolveContext });
    return () => resolvers.removeResolver(FAVOURITES_ACTION);
  }, []);

  useReadingOnReturn(manager.renew);
  useEffect(() => followFavorites(manager.refresh), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only another configuration has to be passed on
  useEffect(() => {
    const config = { ...configurationFields, urlScheme: urlSchemeFromAppData(appData) };
    void manager.configure(config, localizations, modal, navigator);
  }, [configurationFields, localizations]);

  return <Context value={VALUE}>{children}</Context>;
}

/** Televisions may store only the ids, which are not enough for a feed. */
async function getDataSource() {
  if (isTV()) {
    const error = new Error(
      "Local favorites data source should not be used as a feed data source on TVs since it provides only ids",
    );
    return { status: 500, error, data: null };
  }
  try {
    const entry = await getShownFavorites();
    return { status: 200, data: { id: "favourites_1", title: "Favorites", summary: "", entry } };
  } catch (error) {
    return { status: 500, error, data: null };
  }
}

export const favouritesAction = {
  actionName: "favourites",
  contextProvider: provideAround(Favourites),
  context: Context,
  getDataSource,
  addDataSourceListener: manager.addDataSourceListener,
};
