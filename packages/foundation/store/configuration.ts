import type {
  AppLayout,
  CellStyles,
  ContentTypeMap,
  PipesEndpointsFile,
  PluginConfigurationRecord,
  RemoteConfigurations,
} from "@sunvale/config/formats";
import { dequal } from "dequal/lite";
import type { PluginList } from "../plugins/model";
import { memberOf } from "../values/memberOf";
import { actionCreator, isAction } from "./actions";
import type { StoreDispatch } from "./appStore";
import { batch } from "./batch";
import type { ComponentsByName, StoreAction, StoreState } from "./model";
import { withNavigations } from "./rivers";

/** The source of each part of the store's configuration. */
export interface ConfigurationSources {
  styles: Record<string, unknown>;
  rivers: AppLayout;
  plugins: PluginList;
  components: ComponentsByName;
  pipesEndpoints: PipesEndpointsFile | null;
  contentTypes: ContentTypeMap | null | undefined;
  cellStyles: CellStyles;
  appSettings: StoreState["appSettings"];
  localizations: Record<string, unknown>;
  pluginConfigurations: readonly PluginConfigurationRecord[];
  remoteConfigurations: RemoteConfigurations;
}

export type ConfigurationKey = keyof ConfigurationSources;

export interface LoadMeta {
  layoutId?: string;
}

interface Loaded<Key extends ConfigurationKey> {
  payload: StoreState[Key];
  meta?: LoadMeta;
}

type Loaders = { [Key in ConfigurationKey]: (source: ConfigurationSources[Key]) => Loaded<Key> };

const asGiven = <Payload>(payload: Payload) => ({ payload });

const LOADERS: Loaders = {
  styles: asGiven,
  components: asGiven,
  cellStyles: asGiven,
  appSettings: asGiven,
  localizations: asGiven,
  remoteConfigurations: asGiven,
  rivers: ({ id, screens, navigations }) => ({
    payload: Object.fromEntries(
      withNavigations(navigations ?? [], screens ?? []).map((screen) => [screen.id, screen]),
    ),
    meta: { layoutId: id },
  }),
  pluginConfigurations: (records) => ({
    payload: Object.fromEntries(records.map((record) => [record.plugin.identifier, record])),
  }),
  plugins: (records) => ({
    payload: records.map((record) => ({
      ...record,
      module: memberOf(record.module, "default") ?? record.module,
    })),
  }),
  pipesEndpoints: (file) => ({ payload: file?.endpoints ?? null }),
  contentTypes: (contentTypes) => ({ payload: contentTypes ?? null }),
};

export const LOAD_APP_CONTEXT = (key: string) => `LOAD_${key.toUpperCase()}`;

/** Creates the action that loads one part of the configuration from its source. */
export const loadAppContext =
  <Key extends ConfigurationKey>(key: Key) =>
  (source: ConfigurationSources[Key]) => {
    const { payload, meta } = LOADERS[key](source);
    return actionCreator(LOAD_APP_CONTEXT(key), payload, meta);
  };

interface LoadAction<Key extends ConfigurationKey> extends StoreAction {
  payload: StoreState[Key];
  meta?: LoadMeta;
}

export const isLoadOf = <Key extends ConfigurationKey>(
  key: Key,
  action: unknown,
): action is LoadAction<Key> => isAction(action) && action.type === LOAD_APP_CONTEXT(key);

/**
 * Loads the given parts in their order; those of the host's own slices stay as they are given. All of them are prepared
 * before the first one is dispatched, so that an unreadable part leaves the configuration unchanged. The screen is
 * updated only once.
 */
export function loadAppContextData(
  dispatch: StoreDispatch,
  sources: Partial<ConfigurationSources> & Record<string, unknown>,
): void {
  const actions: StoreAction[] = [];
  const known: Partial<ConfigurationSources> = sources;
  const prepare = <Key extends ConfigurationKey>(key: Key) => {
    const source = known[key];
    if (isGiven(key, source)) actions.push(loadAppContext(key)(source));
  };
  for (const [key, source] of Object.entries(sources)) {
    if (isConfigurationKey(key)) prepare(key);
    else if (source !== undefined) actions.push(actionCreator(LOAD_APP_CONTEXT(key), source));
  }
  batch(() => {
    for (const action of actions) dispatch(action);
  });
}

const isConfigurationKey = (key: string): key is ConfigurationKey => Object.hasOwn(LOADERS, key);

/**
 * A missing part keeps its current value. Only for the content types, a missing value means that the layout has none.
 */
const isGiven = <Key extends ConfigurationKey>(
  key: Key,
  source: ConfigurationSources[Key] | undefined,
): source is ConfigurationSources[Key] => source !== undefined || key === "contentTypes";

/** Stores one part of the configuration. If a fresh copy has the same content, the state stays unchanged. */
export const configurationReducer =
  <Key extends ConfigurationKey>(key: Key, initial: StoreState[Key]) =>
  (state: StoreState[Key] = initial, action: StoreAction): StoreState[Key] =>
    isLoadOf(key, action) && !saysTheSame(key, state, action.payload) ? action.payload : state;

/** Modules are compared by identity, because they are code and may contain any value. */
function saysTheSame(key: ConfigurationKey, left: unknown, right: unknown): boolean {
  if (key === "components") return left === right;
  // The order of the languages matters: the first one is used for viewers whose language is missing.
  if (key === "remoteConfigurations") return JSON.stringify(left) === JSON.stringify(right);
  if (key !== "plugins") return dequal(left, right);
  return (
    Array.isArray(left) &&
    Array.isArray(right) &&
    left.length === right.length &&
    left.every(({ module, ...record }, index) => {
      const { module: other, ...otherRecord } = right[index];
      return module === other && dequal(record, otherRecord);
    })
  );
}
