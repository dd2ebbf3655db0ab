import type {
  AppLayout,
  CellStyles,
  PipesEndpointsFile,
  PluginConfigurationRecord,
  RemoteConfigurations,
  RuntimeConfigurationUrls,
} from "@sunvale/config/formats";
import { isRecord } from "@sunvale/config/values/isRecord";
import { fetchJson } from "@sunvale/foundation/http/httpClient";
import { getHost } from "@sunvale/host/current";

export interface ConfigurationParts {
  remoteConfigurations: RemoteConfigurations;
  pluginConfigurations: PluginConfigurationRecord[];
  cellStyles: CellStyles;
  tabletCellStyles: CellStyles;
  layout: AppLayout;
  tabletLayout: AppLayout;
  pipesEndpoints: PipesEndpointsFile;
}

export type Parts = Partial<ConfigurationParts>;
export type PartName = keyof ConfigurationParts;
export type UrlKey = keyof RuntimeConfigurationUrls;

const CONTEXT_OF_URL_KEY = {
  remote_configurations_url: "remoteConfigurations",
  plugin_configurations_url: "pluginConfigurations",
  cell_styles_url: "cellStyles",
  tablet_cell_styles_url: "tabletCellStyles",
  layout_url: "layout",
  tablet_layout_url: "tabletLayout",
  pipes_endpoints_url: "pipesEndpoints",
} as const satisfies Record<UrlKey, PartName>;

const isUrlKey = (key: string): key is UrlKey => Object.hasOwn(CONTEXT_OF_URL_KEY, key);

export const URL_KEYS = Object.keys(CONTEXT_OF_URL_KEY).filter(isUrlKey);

/** The part of the configuration that lies under an address. */
export const urlKeyToContext = (key: UrlKey): PartName => CONTEXT_OF_URL_KEY[key];

/** An empty file is the service's word: there is nothing to say. */
const isEmptyOr = (holds: (file: Record<string, unknown>) => boolean) => (value: unknown) =>
  isRecord(value) && (Object.keys(value).length === 0 || holds(value));

const isFileOfRecords = isEmptyOr((file) => Object.values(file).some(isRecord));

const isLayout = (value: unknown) =>
  isRecord(value) &&
  Array.isArray(value.screens) &&
  value.screens.length > 0 &&
  value.screens.every((screen) => isRecord(screen) && screen.id);

const isPluginConfigurations = (value: unknown) =>
  Array.isArray(value) &&
  value.every((record) => isRecord(record) && isRecord(record.plugin) && record.plugin.identifier);

/** A login page, or an error told in JSON, arrives with status 200 too: it must not replace the copy that ships. */
const SHAPES: Record<PartName, (value: unknown) => boolean> = {
  remoteConfigurations: isFileOfRecords,
  pluginConfigurations: isPluginConfigurations,
  cellStyles: isFileOfRecords,
  tabletCellStyles: isFileOfRecords,
  layout: isLayout,
  tabletLayout: isLayout,
  pipesEndpoints: isEmptyOr(({ endpoints }) => isRecord(endpoints)),
};

async function readPart<Name extends PartName>(
  name: Name,
  source: string,
  read: () => Promise<unknown>,
): Promise<Parts> {
  const isPart = (value: unknown): value is ConfigurationParts[Name] => SHAPES[name](value);
  const part = await read().catch(() => undefined);
  if (!isPart(part)) throw new Error(`cannot retrieve configuration data for ${source}`);
  const parts: Parts = {};
  parts[name] = part;
  return parts;
}

/** One start asks for each file once, however many read it; one that failed may be asked for again. */
const requested = new Map<string, Promise<unknown>>();

export function fetchFileOnce(url: string, timeout?: number): Promise<unknown> {
  const known = requested.get(url);
  if (known) return known;
  const file = fetchJson(url, { timeout });
  requested.set(url, file);
  file.catch(() => requested.delete(url));
  return file;
}

export const forgetFiles = () => requested.clear();

/** Fetches the part that lies under a key's address. */
export const getPromiseForKey = (urls: RuntimeConfigurationUrls) => (key: UrlKey) =>
  readPart(urlKeyToContext(key), key, async () => urls[key] && fetchFileOnce(urls[key]));

export const TYPE_KEYS = [
  "remoteConfigurations",
  "pluginConfigurations",
  "cellStyles",
  "layout",
  "pipesEndpoints",
] as const satisfies PartName[];

/** Reads a part from the native host's own loader. */
export const getPromiseForType = (type: (typeof TYPE_KEYS)[number]) =>
  readPart(type, type, async () =>
    JSON.parse((await getHost().appLoader?.getFile(type, null)) ?? ""),
  );
