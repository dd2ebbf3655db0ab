import type { AppLayout, CellStyles, RuntimeConfigurationUrls } from "@sunvale/config/formats";
import { isRecord } from "@sunvale/config/values/isRecord";
import { isTabletWindow } from "@sunvale/foundation/device/tablet";
import { START_TIMEOUT, within } from "@sunvale/foundation/events/timeLimit";
import type { PluginList } from "@sunvale/foundation/plugins/model";
import { moduleOperation } from "@sunvale/foundation/plugins/operations";
import { sessionStorage } from "@sunvale/foundation/storage/storage";
import { setLayoutVersion } from "@sunvale/foundation/store/appData";
import { appStore, type StoreDispatch } from "@sunvale/foundation/store/appStore";
import { batch } from "@sunvale/foundation/store/batch";
import {
  type ConfigurationSources,
  loadAppContextData,
} from "@sunvale/foundation/store/configuration";
import { fetchPluginConfiguration } from "@sunvale/foundation/store/pluginConfigurations";
import { getHost } from "@sunvale/host/current";
import { isTV } from "@sunvale/host/platform";
import type { CacheableParts } from "./assetCache";
import {
  beginFiles,
  endFiles,
  fetchFileOnce,
  firstFile,
  getPromiseForKey,
  getPromiseForType,
  type Parts,
  requireEndpoints,
  TYPE_KEYS,
  URL_KEYS,
} from "./configurationParts";
import { layoutKeys, urlsForLayout, withLayoutId } from "./layoutUrls";
import { requestTexts, withLocalizationTexts } from "./localizationTexts";

/** The viewer waits for this load, so after this time the app starts with the copy that ships. */
const LOAD_TIMEOUT = 30_000;

const LAYOUT_ID = "rivers_configuration_id";

/** The loaded parts, and the layout and cell styles among them that this device uses. */
interface Loaded {
  parts: Parts;
  layout: AppLayout | undefined;
  cellStyles: CellStyles | undefined;
}

type ContextLoad = (
  dispatch: StoreDispatch,
  urls: RuntimeConfigurationUrls,
  plugins: PluginList,
) => Promise<void>;

/** Replaces the configuration that ships by the fresh one, or changes nothing if a file cannot be loaded. */
const loadWith =
  (
    read: (
      urls: RuntimeConfigurationUrls,
      plugins: PluginList,
      signal: AbortSignal,
    ) => Promise<Loaded>,
  ): ContextLoad =>
  async (dispatch, urls, plugins) => {
    beginFiles();
    const attempt = new AbortController();
    const prepare = async () => {
      const loaded = await read(urls, plugins, attempt.signal);
      return { loaded, sources: await prepareForStore(loaded, plugins) };
    };
    try {
      const work = prepare();
      // A service that does not answer at all gets less time than a slow one.
      const answered = within(START_TIMEOUT, Promise.race([firstFile(), work]));
      const [{ loaded, sources }] = await within(LOAD_TIMEOUT, Promise.all([work, answered]));
      // On a tablet, too, the phone's layout decides how feeds are requested.
      const layout = loaded.parts.layout ?? loaded.layout;
      batch(() => {
        loadAppContextData(dispatch, sources);
        if (layout) dispatch(setLayoutVersion(layout));
      });
    } catch (error) {
      attempt.abort();
      await nameRunningLayout();
      throw error;
    } finally {
      endFiles();
    }
  };

export const getLegacyRemoteContextData = loadWith(fetchParts);
export const getNativeRemoteContextData = loadWith(readHostParts);

export const getRemoteContextData: ContextLoad = (...given) =>
  getHost().appLoader ? getNativeRemoteContextData(...given) : getLegacyRemoteContextData(...given);

/** Requests must name the layout that is running. */
async function nameRunningLayout(): Promise<void> {
  const { rivers_configuration_id: running } = appStore.get("appData");
  if (running) await sessionStorage.setItem(LAYOUT_ID, running).catch(() => false);
}

/** Another layout for some devices, when a plugin chooses one. */
async function selectLayout(
  runtimeConfigurationUrls: RuntimeConfigurationUrls,
  plugins: PluginList,
  isTablet: boolean,
): Promise<RuntimeConfigurationUrls> {
  const plugin = plugins.find(({ module }) => moduleOperation(module, "selectLayout"));
  const select = moduleOperation(plugin?.module, "selectLayout");
  const selected = await select?.({ runtimeConfigurationUrls, plugin, isTablet });
  return isRecord(selected) ? selected : runtimeConfigurationUrls;
}

const LAYOUT_INDEPENDENT_KEYS = [
  "remote_configurations_url",
  "plugin_configurations_url",
  "pipes_endpoints_url",
] as const;

/** Requests all files whose addresses are known at the same time, so that none waits for another. */
function requestFiles(urls: RuntimeConfigurationUrls, isTablet: boolean): void {
  for (const key of [...LAYOUT_INDEPENDENT_KEYS, layoutKeys(isTablet).layout]) {
    if (urls[key]) fetchFileOnce(urls[key]);
  }
  getPromiseForKey(urls)("remote_configurations_url").then(
    ({ remoteConfigurations }) => remoteConfigurations && requestTexts(remoteConfigurations),
    () => undefined,
  );
}

/** Requests the files while the app draws itself for the first time. */
export function expectRemoteContextData(urls: RuntimeConfigurationUrls): void {
  if (!getHost().appLoader) requestFiles(urls, isTabletWindow());
}

async function fetchParts(
  configuredUrls: RuntimeConfigurationUrls,
  plugins: PluginList,
  signal: AbortSignal,
): Promise<Loaded> {
  const isTablet = isTabletWindow();
  requestFiles(configuredUrls, isTablet);
  const urls = await selectLayout(configuredUrls, plugins, isTablet);

  const { layoutData = [], preparedRuntimeConfigurationUrls: prepared } =
    await prepareRuntimeConfigurationUrls(urls, isTablet, signal);
  const keys = URL_KEYS.filter((key) => prepared[key]);
  const fetched = await Promise.all(keys.map(getPromiseForKey(prepared)));
  const parts: Parts = Object.assign({}, ...layoutData, ...fetched);
  requireEndpoints(parts, "pipes_endpoints_url");

  const isForTablet = Boolean(isTablet && parts.tabletLayout && parts.tabletCellStyles);
  const chosen = layoutKeys(isForTablet);
  const layout = isForTablet ? parts.tabletLayout : parts.layout;
  const stylesUrl = prepared[chosen.cellStyles];
  if (layout?.id && stylesUrl && !stylesUrl.includes(layout.id)) {
    // These styles were requested before the layout's id was known, so they belong to another layout.
    const own = { ...urls, [chosen.cellStyles]: withLayoutId(stylesUrl, layout.id) };
    Object.assign(parts, await getPromiseForKey(own)(chosen.cellStyles));
  }
  return { parts, layout, cellStyles: isForTablet ? parts.tabletCellStyles : parts.cellStyles };
}

/** Fetches the layout, since its id decides which cell styles are asked for. Never fails. */
export async function prepareRuntimeConfigurationUrls(
  urls: RuntimeConfigurationUrls,
  isTablet: boolean,
  signal?: AbortSignal,
): Promise<{ layoutData?: Parts[]; preparedRuntimeConfigurationUrls: RuntimeConfigurationUrls }> {
  const key = layoutKeys(isTablet).layout;
  try {
    const fetched = await getPromiseForKey(urls)(key);
    const layoutId = (isTablet ? fetched.tabletLayout : fetched.layout)?.id;
    const prepared = urlsForLayout(urls, layoutId, isTablet);
    if (prepared.hasOtherStyles && !signal?.aborted) {
      await sessionStorage.setItem(LAYOUT_ID, layoutId);
    }
    return { layoutData: [fetched], preparedRuntimeConfigurationUrls: prepared.urls };
  } catch {
    return { preparedRuntimeConfigurationUrls: urls };
  }
}

async function readHostParts(urls: RuntimeConfigurationUrls, plugins: PluginList): Promise<Loaded> {
  // The plugin switches the host's own layout, so the addresses that it returns are not needed here.
  await selectLayout(urls, plugins, isTabletWindow());
  const parts: Parts = Object.assign({}, ...(await Promise.all(TYPE_KEYS.map(getPromiseForType))));
  requireEndpoints(parts, "pipesEndpoints");
  return { parts, layout: parts.layout, cellStyles: parts.cellStyles };
}

/** Televisions and pages store no pictures, so they do not load the code for that. */
async function withCachedAssets(parts: CacheableParts): Promise<CacheableParts> {
  if (isTV() || !getHost().offlineAssets) return parts;
  const { cacheAssets } = await import("./assetCache");
  return cacheAssets(parts);
}

/** The parts to replace, in the order of loading. A part that was not requested keeps its copy that ships. */
async function prepareForStore(
  { parts, layout, cellStyles }: Loaded,
  plugins: PluginList,
): Promise<Partial<ConfigurationSources>> {
  const { remoteConfigurations, pluginConfigurations, pipesEndpoints } = parts;
  const [cached, remote] = await Promise.all([
    withCachedAssets({ layout, pluginConfigurations, cellStyles }),
    remoteConfigurations && withLocalizationTexts(remoteConfigurations),
  ]);
  const prepared: Partial<ConfigurationSources> = {};
  if (remote) prepared.remoteConfigurations = remote;
  if (pluginConfigurations) prepared.pluginConfigurations = pluginConfigurations;
  if (pipesEndpoints) prepared.pipesEndpoints = pipesEndpoints;
  if (layout) prepared.contentTypes = layout.content_types;
  if (cached.pluginConfigurations) {
    prepared.plugins = plugins.map(fetchPluginConfiguration(cached.pluginConfigurations));
  }
  if (cached.layout) prepared.rivers = cached.layout;
  if (cached.cellStyles) prepared.cellStyles = cached.cellStyles;
  return prepared;
}
