import {
  applyMiddleware,
  combineReducers,
  createStore,
  type Middleware,
  type Reducer,
  type StoreEnhancer,
} from "redux";
import { thunk } from "redux-thunk";
import { feedClientsOf } from "./pipes/feedClients";
import { orvoPipesMiddleware } from "./pipes/feedDecoration";
import { feedReducer } from "./pipes/feeds";
import { appDataReducer, nativeAppData } from "./store/appData";
import { appStateReducer } from "./store/appState";
import { appStore, type OrvoStore, type StoreDispatch } from "./store/appStore";
import { withBatches } from "./store/batch";
import { configurationReducer } from "./store/configuration";
import type { StoreState } from "./store/model";
import { riversMiddleware } from "./store/riversMiddleware";

export interface StoreOptions {
  additionalReducers?: Record<string, Reducer>;
  additionalMiddlewares?: Middleware[];
  initialState?: Partial<StoreState>;
}

/** The app's only store. It holds plugin modules besides data, so its state must not be frozen or copied. */
export function createOrvoStore({
  additionalReducers = {},
  additionalMiddlewares = [],
  initialState = {},
}: StoreOptions = {}): OrvoStore {
  const middlewares: StoreEnhancer<{ dispatch: StoreDispatch }> = applyMiddleware(
    thunk,
    riversMiddleware,
    orvoPipesMiddleware,
    ...additionalMiddlewares,
  );
  const store = createStore(
    combineReducers({ ...additionalReducers, ...coreReducers }),
    { appData: nativeAppData(), ...initialState },
    (create) => withBatches(middlewares(create)),
  );
  appStore.set(store);
  feedClientsOf(store.getState).setOrvoPipesAdapter();
  return store;
}

const coreReducers = {
  styles: configurationReducer("styles", {}),
  rivers: configurationReducer("rivers", {}),
  plugins: configurationReducer("plugins", []),
  components: configurationReducer("components", {}),
  pipesEndpoints: configurationReducer("pipesEndpoints", {}),
  contentTypes: configurationReducer("contentTypes", {}),
  cellStyles: configurationReducer("cellStyles", {}),
  appSettings: configurationReducer("appSettings", {}),
  localizations: configurationReducer("localizations", {}),
  pluginConfigurations: configurationReducer("pluginConfigurations", {}),
  remoteConfigurations: configurationReducer("remoteConfigurations", {}),
  orvoPipes: feedReducer,
  appState: appStateReducer,
  appData: appDataReducer,
};
