/*
 * Keeps the images that a configuration names on the device's disk and swaps their web addresses
 * for file paths. cacheAssets is the entry: it collects the images of screens, plugins and cell
 * styles, lets updateCache bring the disk in line with them, and then writes the paths of the
 * saved files into copies of the parts. An index in local storage records what is on disk and for
 * which layout. The shared CacheManager holds that record in memory, and getFilesToCache has to
 * run before its fields are read.
 */
import type {
  AppLayout,
  CellStyles,
  LayoutFileScreen,
  PluginConfigurationRecord,
} from "@sunvale/config/formats";
import { isRecord } from "@sunvale/config/values/isRecord";
import { within } from "@sunvale/foundation/events/timeLimit";
import { coreAppLogger } from "@sunvale/foundation/logging/loggers";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { objFromListWith } from "@sunvale/foundation/values/records";
import type { OfflineAssetsBridge } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { isTV } from "@sunvale/host/platform";
import {
  type Asset,
  type AssetSource,
  collectAssets,
  fileIsSaved,
  remapAssetPath,
  type SavedFiles,
} from "./imageAssets";

const logger = coreAppLogger.addSubsystem("AssetCache");
const INDEX_KEY = "APP_ASSETS_CACHE_DATA_KEY";
/** Pictures that take longer are used from the next start on; the fresh configuration does not wait for them. */
const CACHE_TIMEOUT = 10_000;
/**
 * These are the folders that filePath puts under the root. deleteAllFiles clears just the folders
 * listed here, so a new AssetSource has to be added as well.
 */
const SOURCES: AssetSource[] = ["rivers", "plugins", "cellStyles"];

type CachedFile = Pick<Asset, "file" | "url">;

interface CacheEntry {
  id: string;
  files: CachedFile[];
}

export interface CacheableParts {
  layout: AppLayout | undefined;
  pluginConfigurations: PluginConfigurationRecord[] | undefined;
  cellStyles: CellStyles | undefined;
}

export const isAssetCacheEnabled = () => getHost().offlineAssets !== undefined;

function getBridge(): OfflineAssetsBridge {
  const { offlineAssets } = getHost();
  if (!offlineAssets) throw new Error("The host keeps no files");
  return offlineAssets;
}

export const getNativeRootPath = () => getBridge().getFilesDirectory();

/** Two images may share a file, so old files have to be deleted before new ones are stored. */
export async function deleteFolders(paths: string[]): Promise<void> {
  // Deletions run one after another, and a rejected one ends the loop with the later paths
  // untouched.
  for (const path of paths) await getBridge().delete(path);
}

export async function storeFiles(
  assets: Asset[],
  options = { abortOnFail: false },
): Promise<SavedFiles> {
  const files = assets.map(({ file, url }) => ({ file, url }));
  const saved = await getBridge().storeFiles(files, options);
  // A host may answer with a list of records. Object.assign lets the last value win, so the
  // reversed copy makes the first one win: [{a: true}, {a: false}] gives {a: true}. An empty list
  // gives {}, which counts every file as not saved.
  return Array.isArray(saved) ? Object.assign({}, ...[...saved].reverse()) : saved;
}

/**
 * Checks only that both keys are present, not what they hold.
 */
const isEntry = (value: unknown): value is CacheEntry =>
  isRecord(value) && "id" in value && "files" in value;

/** Remembers which files are on disk, and for which layout. */
export class CacheManager {
  static #instance: CacheManager | undefined;
  static get instance(): CacheManager {
    CacheManager.#instance ??= new CacheManager();
    return CacheManager.#instance;
  }

  /**
   * The layout of the entry read last, which may be an earlier layout than the one now being
   * cached.
   */
  layoutId: string | undefined;
  files: CachedFile[] = [];

  /** The cache entry of this layout, else that of the layout that was cached before. */
  async getCacheData(layoutId: string): Promise<CacheEntry | undefined> {
    // Object() turns a missing index into an empty object, so the lookups below find nothing
    // instead of throwing.
    const index = Object(await localStorage.getItem(INDEX_KEY));
    // With only layout "a" in the index, asking for "b" searches [undefined, entry of a] and
    // returns the entry of "a", whose files can then be cleared.
    return [Reflect.get(index, layoutId), ...Object.values(index)].find(isEntry);
  }

  async getFilesToCache(
    layoutId: string,
    assets: Asset[],
  ): Promise<{ removedFiles: CachedFile[]; newFiles: Asset[] }> {
    if (isTV()) return { removedFiles: [], newFiles: [] };
    const known = await this.getCacheData(layoutId);
    this.layoutId = known?.id;
    this.files = known?.files ?? [];
    if (this.layoutId !== layoutId) {
      logger.info({
        message: "caching new layout id",
        data: { previous: this.layoutId, layoutId, assets: assets.length },
      });
      // After a change of layout nothing is reused: all old files go and all images are stored
      // again, even those with equal addresses.
      return { removedFiles: this.files, newFiles: assets };
    }
    // The comparison is by address, not by file. When a.png?v=1 becomes a.png?v=2, the old one
    // counts as removed and the new one as new, although both have the same file path.
    const urls = new Set(assets.map(({ url }) => url));
    const knownUrls = new Set(this.files.map(({ url }) => url));
    const removedFiles = this.files.filter(({ url }) => !urls.has(url));
    const newFiles = assets.filter(({ url }) => !knownUrls.has(url));
    logger.info({
      message: "getting cache diff for current layout",
      data: { layoutId, removedFiles, newFiles },
    });
    return { removedFiles, newFiles };
  }

  async clearCache(removedFiles: CachedFile[]): Promise<void> {
    const paths = removedFiles.map(({ file }) => file);
    if (paths.length === 0) return logger.info("no assets to remove from cache");
    logger.info({ message: "clearing asset cache folders", data: { paths } });
    await deleteFolders(paths);
  }

  async saveCacheData(layoutId: string, assets: CachedFile[]): Promise<void> {
    const files = assets.map(({ file, url }) => ({ file, url }));
    logger.info({ message: "saving cache data", data: { layoutId, files } });
    // Replaces the whole index, so it holds one layout at a time.
    await localStorage.setItem(INDEX_KEY, { [layoutId]: { id: layoutId, files } });
  }

  async deleteAllFiles(): Promise<void> {
    const root = await getNativeRootPath();
    // The index goes before the folders, so an interruption cannot leave it naming deleted files.
    await localStorage.removeItem(INDEX_KEY);
    await deleteFolders(SOURCES.map((source) => `${root}/${source}`));
  }
}

export async function getLayoutAssets(
  screens: LayoutFileScreen[],
  pluginConfigurations: PluginConfigurationRecord[] | undefined,
  cellStyles: CellStyles | undefined,
) {
  const root = await getNativeRootPath();
  // The path starts with the screen's id because nameImagesByFile later looks the images up in a
  // record of screens by id.
  const rivers = screens.flatMap((screen) => collectAssets(screen, root, "rivers", [screen.id]));
  const plugins = collectAssets(pluginConfigurations, root, "plugins");
  const styles = collectAssets(cellStyles, root, "cellStyles");
  const byFile = new Map<string, Asset>();
  for (const asset of [...rivers, ...plugins, ...styles]) {
    // The file path contains the source folder, so only images of the same source can meet here,
    // and the first one wins.
    if (!byFile.has(asset.file)) byFile.set(asset.file, asset);
  }
  const all = [...byFile.values()].sort((a, b) => (a.file < b.file ? -1 : 1));
  // Addresses that differ only in their queries share a file, which holds the picture of the first one.
  const isStored = ({ file, url }: Asset) => byFile.get(file)?.url === url;
  // An address that occurs in several places passes the filter each time, so all those places get
  // the file. An address with another query is left out of the list and keeps pointing to the web.
  return {
    all,
    rivers: rivers.filter(isStored),
    plugins: plugins.filter(isStored),
    styles: styles.filter(isStored),
  };
}

/** Stores the configuration's images on phones and tablets, and replaces their addresses by the files. Never fails. */
export async function cacheAssets(parts: CacheableParts): Promise<CacheableParts> {
  const { layout } = parts;
  if (!isAssetCacheEnabled() || isTV()) return parts;
  if (!layout?.id) {
    logger.warning("layout id is undefined, cannot cache assets");
    return parts;
  }
  try {
    // The limit ends only the waiting. The work gets no signal to stop, so it can still finish
    // storing files and saving the index after the original parts were returned.
    return await within(CACHE_TIMEOUT, nameImagesByFile(parts, layout, layout.id));
  } catch (error) {
    logger.warning({ message: messageOf(error) });
    return parts;
  }
}

async function nameImagesByFile(
  { pluginConfigurations, cellStyles }: CacheableParts,
  layout: AppLayout,
  layoutId: string,
): Promise<CacheableParts> {
  const { screens = [] } = layout;
  const assets = await getLayoutAssets(screens, pluginConfigurations, cellStyles);
  const saved = await updateCache(layoutId, assets.all);
  const screensById = remapAssetPath(assets.rivers, objFromListWith(idOf, screens), saved);
  return {
    layout: { ...layout, screens: Object.values(screensById) },
    pluginConfigurations: remapAssetPath(assets.plugins, pluginConfigurations, saved),
    cellStyles: remapAssetPath(assets.styles, cellStyles, saved),
  };
}

const idOf = ({ id }: LayoutFileScreen) => id;

/** Updates the stored files, and returns those that are on disk. */
async function updateCache(layoutId: string, assets: Asset[]): Promise<SavedFiles> {
  const manager = CacheManager.instance;
  const { removedFiles, newFiles } = await manager.getFilesToCache(layoutId, assets);
  const onDisk = (files: CachedFile[]) => Object.fromEntries(files.map(({ file }) => [file, true]));
  // With nothing new to store, files that are no longer named stay on disk and in the index until
  // an update brings new ones.
  if (newFiles.length === 0) return onDisk(manager.files);

  // Comparing by identity works because removedFiles holds the very objects of manager.files.
  // After a change of layout it is that same array, and nothing is kept.
  const kept = manager.files.filter((known) => !removedFiles.includes(known));
  // The index is saved first: if the app ended in between, the old index would name deleted files.
  if (removedFiles.length > 0) await manager.saveCacheData(layoutId, kept);
  await manager.clearCache(removedFiles);
  const saved = await storeFiles(newFiles);
  // Only saved files enter the index. With three kept and one of two new files saved, it lists
  // four, and the failed one counts as new again next time.
  const cached = [...kept, ...newFiles.filter(fileIsSaved(saved))];
  await manager.saveCacheData(layoutId, cached);
  return onDisk(cached);
}
