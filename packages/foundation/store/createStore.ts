import {
  applyMiddleware,
  combineReducers,
  createStore,
  type Middleware,
  type Reducer,
  type StoreEnhancer,
} from "redux";
import { withExtraArgument } from "redux-thunk";
import type { StoreState } from "../model";
import { appDataReducer, nativeAppData } from "./appData";
import { appStateReducer } from "./appState";
import { appStore, type OrvoStore, type StoreDispatch } from "./appStore";
import { withBatches } from "./batch";
import { configurationReducer } from "./configuration";
import { createFeedClients } from "./feedClients";
import { orvoPipesMiddleware } from "./feedDecoration";
import { feedReducer } from "./feeds";
import { riversMiddleware } from "./riversMiddleware";

export interface StoreOptions {
  additionalReducers?: Record<string, Reducer>;
  additionalMiddlewares?: Middleware[];
  initialState?: Partial<StoreState>;
}

/** The app's one store. It keeps plugin modules beside data, so nothing may freeze or copy what it holds. */
export function createOrvoStore({
  additionalReducers = {},
  additionalMiddlewares = [],
  initialState = {},
}: StoreOptions = {}): OrvoStore {
  const feedClients = createFeedClients();
  feedClients.setOrvoPipesAdapter();

  const middlewares: StoreEnhancer<{ dispatch: StoreDispatch }> = applyMiddleware(
    withExtraArgument(feedClients),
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
