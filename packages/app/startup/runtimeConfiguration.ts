/*
 * Loads the fresh configuration and puts it into the store in one step, or throws and leaves the
 * store as it was. getRemoteContextData takes one of two ways, depending on whether the host has
 * an appLoader; both end in a Loaded, which prepareForStore turns into what the store takes. On
 * the legacy way a plugin may exchange the urls, then the layout is fetched, then the other parts
 * together. The layout id in session storage is shared state: it is written during the load and
 * put back after a failure.
 */
import type { AppLayout, CellStyles, RuntimeConfigurationUrls } from "@sunvale/config/formats";
import { isTabletWindow } from "@sunvale/foundation/device/tablet";
import type { PluginList } from "@sunvale/foundation/model";
import { moduleOperation } from "@sunvale/foundation/plugins/operations";
import { sessionStorage } from "@sunvale/foundation/storage/storage";
import type { StoreDispatch } from "@sunvale/foundation/store/appStore";
import {
  type ConfigurationSources,
  loadAppContextData,
} from "@sunvale/foundation/store/configuration";
import { fetchPluginConfiguration } from "@sunvale/foundation/store/pluginConfigurations";
import { getHost } from "@sunvale/host/current";
import { cacheAssets } from "./assetCache";
import {
  type ConfigurationParts,
  fetchFileOnce,
  forgetFile,
  forgetFiles,
  getPromiseForKey,
  getPromiseForType,
  PART_NAMES,
  TYPE_KEYS,
  urlKeyOf,
} from "./configurationParts";
import { layoutKeys, urlsForLayout, withLayoutId } from "./layoutUrls";
import { withLocalizationTexts } from "./localizationTexts";

/** The viewer waits for this load: after that long, the copy that ships serves. */
const LOAD_TIMEOUT = 30_000;

const LAYOUT_ID = "rivers_configuration_id";

type Parts = Partial<ConfigurationParts>;

/**
 * Here layout and cellStyles are the pair chosen for this device, while parts holds everything
 * fetched under its own name.
 */
interface Loaded {
  parts: Parts;
  layout: AppLayout | undefined;
  cellStyles: CellStyles | undefined;
}

/** Replaces the configuration that ships by the fresh one: all of it, or, when a file cannot be had, nothing. */
export async function getRemoteContextData(
  dispatch: StoreDispatch,
  urls: RuntimeConfigurationUrls,
  plugins: PluginList,
): Promise<void> {
  const load = getHost().appLoader ? getNativeRemoteContextData : getLegacyRemoteContextData;
  // Read before the load starts, because the load may overwrite it. Storage that cannot be read
  // counts as holding no id.
  const layoutId = await sessionStorage.getItem(LAYOUT_ID).catch(() => null);
  // Not awaited here, so the time limit covers the preparation as well as the requests.
  const prepared = load(urls, plugins).then((loaded) => prepareForStore(loaded, plugins));
  try {
    loadAppContextData(dispatch, await within(LOAD_TIMEOUT, prepared));
  } catch (error) {
    // Requests must not name a layout that does not run, even when its file still arrives.
    const restore = async () => {
      if (layoutId) await sessionStorage.setItem(LAYOUT_ID, layoutId).catch(() => {});
    };
    await restore();
    // The time limit does not stop the load, which may still write its id later. So the id is put
    // back at once and again when the load settles; taking both outcomes also handles a late
    // rejection.
    prepared.then(restore, restore);
    throw error;
  } finally {
    forgetFiles();
  }
}

/**
 * Settles with whichever comes first, the work or the limit. The work itself runs on after the
 * limit.
 */
async function within<Result>(milliseconds: number, work: Promise<Result>): Promise<Result> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise<never>((_, reject) => {
    timer = setTimeout(
      () => reject(new Error(`the configuration did not arrive within ${milliseconds / 1000} s`)),
      milliseconds,
    );
  });
  try {
    return await Promise.race([work, limit]);
  } finally {
    // Otherwise the timer would stay pending for the rest of the 30 s although the work is over.
    clearTimeout(timer);
  }
}

/** Another layout for some devices, when a plugin chooses one. */
async function selectLayout(
  urls: RuntimeConfigurationUrls,
  plugins: PluginList,
  isTablet: boolean,
) {
  // The first plugin that offers the function decides; later ones are not asked.
  const plugin = plugins.find(({ module }) => moduleOperation(module, "selectLayout"));
  const selected = await moduleOperation(
    plugin?.module,
    "selectLayout",
  )?.({
    runtimeConfigurationUrls: urls,
    plugin,
    isTablet,
  });
  // Any answer but an object, such as undefined or false, keeps the configured urls. An object
  // replaces them whole and is not merged with them.
  const chosen: RuntimeConfigurationUrls | null =
    typeof selected === "object" && selected !== null ? selected : null;
  return chosen ?? urls;
}

export async function getLegacyRemoteContextData(
  configuredUrls: RuntimeConfigurationUrls,
  plugins: PluginList,
): Promise<Loaded> {
  const isTablet = isTabletWindow();
  const urls = await selectLayout(configuredUrls, plugins, isTablet);
  // Started before the layout is awaited, so that these files load beside it. Their results are
  // collected further down through getPromiseForKey.
  for (const part of ["remoteConfigurations", "pluginConfigurations", "pipesEndpoints"] as const) {
    const url = urls[urlKeyOf(part)];
    if (url) fetchFileOnce(url);
  }
  const { layoutData, preparedRuntimeConfigurationUrls } = await prepareRuntimeConfigurationUrls(
    urls,
    isTablet,
  );
  // Parts without a url are left out. One part that fails rejects the whole load, which keeps old
  // and fresh parts from mixing.
  const fetched = await Promise.all(
    PART_NAMES.filter((part) => preparedRuntimeConfigurationUrls[urlKeyOf(part)]).map(
      async (part) => ({ [part]: await getPromiseForKey(preparedRuntimeConfigurationUrls, part) }),
    ),
  );
  // If the first try for the layout failed, layoutData is undefined, which Object.assign skips;
  // the layout then comes from fetched.
  const parts: Parts = Object.assign({}, layoutData, ...fetched);
  // The tablet pair is used only when both halves are there. With a tablet layout but no tablet
  // styles, both come from the phone's pair.
  const usesTablet = isTablet && parts.tabletLayout && parts.tabletCellStyles;
  const layout = usesTablet ? parts.tabletLayout : parts.layout;
  const stylesKey = layoutKeys(Boolean(usesTablet)).cellStyles;
  const stylesUrl = preparedRuntimeConfigurationUrls[stylesKey];
  const stylesPart = usesTablet ? "tabletCellStyles" : "cellStyles";

  // When the layout came late, the styles that came with it may be another layout's.
  if (layout?.id && stylesUrl && !stylesUrl.includes(layout.id)) {
    // Example: the first try for the layout failed, so the urls stayed as they were, and the
    // second brought id "x". A styles url without "x" is then made anew for "x" and fetched.
    const own = { ...urls, [stylesKey]: withLayoutId(stylesUrl, layout.id) };
    return { parts, layout, cellStyles: await getPromiseForKey(own, stylesPart) };
  }
  return { parts, layout, cellStyles: parts[stylesPart] };
}

/** Fetches the layout, since its id decides which cell styles are asked for. Never fails. */
export async function prepareRuntimeConfigurationUrls(
  urls: RuntimeConfigurationUrls,
  isTablet: boolean,
): Promise<{ layoutData?: Parts; preparedRuntimeConfigurationUrls: RuntimeConfigurationUrls }> {
  const part = isTablet ? "tabletLayout" : "layout";
  try {
    const layout = await getPromiseForKey(urls, part);
    const prepared = urlsForLayout(urls, layout.id, isTablet);
    // Within the try, so an id that cannot be stored also leads to the unchanged urls.
    if (prepared.hasOtherStyles) await sessionStorage.setItem(LAYOUT_ID, layout.id);
    return { layoutData: { [part]: layout }, preparedRuntimeConfigurationUrls: prepared.urls };
  } catch {
    // The caller asks for this file again with the other parts; forgetting it lets that be a new
    // attempt instead of the same failure.
    forgetFile(urls[urlKeyOf(part)]);
    return { preparedRuntimeConfigurationUrls: urls };
  }
}

export async function getNativeRemoteContextData(
  urls: RuntimeConfigurationUrls,
  plugins: PluginList,
): Promise<Loaded> {
  // The plugin switches the host's own layout, so what it answers is of no use here.
  await selectLayout(urls, plugins, isTabletWindow());
  // All types are read together, and one failure rejects the load here too. No tablet pair is
  // chosen on this way.
  const read = await Promise.all(
    TYPE_KEYS.map(async (type) => ({ [type]: await getPromiseForType(type) })),
  );
  const parts: Parts = Object.assign({}, ...read);
  return { parts, layout: parts.layout, cellStyles: parts.cellStyles };
}

/** What the load replaces, in the order of loading. A part that was not asked for keeps its copy that ships. */
async function prepareForStore(
  { parts, layout, cellStyles }: Loaded,
  plugins: PluginList,
): Promise<Partial<ConfigurationSources>> {
  const { remoteConfigurations, pluginConfigurations, pipesEndpoints } = parts;
  // The two do not depend on each other. Without remoteConfigurations, the second is simply
  // undefined.
  const [cached, remote] = await Promise.all([
    cacheAssets({ layout, pluginConfigurations, cellStyles }),
    remoteConfigurations && withLocalizationTexts(remoteConfigurations),
  ]);
  const prepared: Partial<ConfigurationSources> = {};
  if (remote) prepared.remoteConfigurations = remote;
  // The store gets these as they were loaded, while the plugins below are built from what
  // cacheAssets returned. The same holds for contentTypes and rivers, which both stem from the
  // layout.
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
