import type {
  AppLayout,
  CellStyles,
  PipesEndpointsFile,
  PluginConfigurationRecord,
  RemoteConfigurations,
  RuntimeConfigurationUrls,
} from "@sunvale/config/formats";
import { httpClient } from "@sunvale/foundation/pipes/httpClient";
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

export type PartName = keyof ConfigurationParts;
export type UrlKey = keyof RuntimeConfigurationUrls;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value);

const isFilled = (value: unknown): value is Record<string, unknown> =>
  isRecord(value) && Object.keys(value).length > 0;

const isLayout = (value: unknown): value is AppLayout =>
  isRecord(value) &&
  Array.isArray(value.screens) &&
  value.screens.length > 0 &&
  value.screens.every((screen) => isRecord(screen) && Boolean(screen.id));

const isPluginConfigurations = (value: unknown): value is PluginConfigurationRecord[] =>
  Array.isArray(value) &&
  value.length > 0 &&
  value.every((record) => isRecord(record) && isRecord(record.plugin) && record.plugin.identifier);

/**
 * Where each part comes from, and what it must look like to replace the copy that ships: a login page or an
 * error in JSON arrives with status 200 too.
 */
const PARTS: { [Name in PartName]: { urlKey: UrlKey; isValid: (value: unknown) => boolean } } = {
  remoteConfigurations: { urlKey: "remote_configurations_url", isValid: isFilled },
  pluginConfigurations: { urlKey: "plugin_configurations_url", isValid: isPluginConfigurations },
  cellStyles: { urlKey: "cell_styles_url", isValid: isFilled },
  tabletCellStyles: { urlKey: "tablet_cell_styles_url", isValid: isFilled },
  layout: { urlKey: "layout_url", isValid: isLayout },
  tabletLayout: { urlKey: "tablet_layout_url", isValid: isLayout },
  pipesEndpoints: { urlKey: "pipes_endpoints_url", isValid: isFilled },
};

export const PART_NAMES = Object.keys(PARTS).filter((name): name is PartName => name in PARTS);
export const urlKeyOf = (part: PartName): UrlKey => PARTS[part].urlKey;

const checked = <Name extends PartName>(
  part: Name,
  value: unknown,
  source: string,
): ConfigurationParts[Name] => {
  const isPart = (candidate: unknown): candidate is ConfigurationParts[Name] =>
    PARTS[part].isValid(candidate);
  if (!isPart(value)) throw new Error(`cannot retrieve configuration data for ${source}`);
  return value;
};

/** One start asks for each file once, however many read it. */
const requested = new Map<string, Promise<unknown>>();

export function fetchFileOnce(url: string, timeout?: number): Promise<unknown> {
  const known = requested.get(url);
  if (known) return known;
  const answer = httpClient.get(url, { timeout }).then(({ data }) => data);
  answer.catch(() => {});
  requested.set(url, answer);
  return answer;
}

export const forgetFiles = () => requested.clear();
/** The next reader asks again. */
export const forgetFile = (url: string | undefined) => requested.delete(url ?? "");

export async function getPromiseForKey<Name extends PartName>(
  urls: RuntimeConfigurationUrls,
  part: Name,
): Promise<ConfigurationParts[Name]> {
  const urlKey = urlKeyOf(part);
  const url = urls[urlKey];
  const answer = url && (await fetchFileOnce(url).catch(() => undefined));
  return checked(part, answer, urlKey);
}

export const TYPE_KEYS = [
  "remoteConfigurations",
  "pluginConfigurations",
  "cellStyles",
  "layout",
  "pipesEndpoints",
] as const satisfies PartName[];

/** Reads a part from the native host's own loader. */
export async function getPromiseForType<Name extends (typeof TYPE_KEYS)[number]>(
  type: Name,
): Promise<ConfigurationParts[Name]> {
  const read = async (): Promise<unknown> =>
    JSON.parse((await getHost().appLoader?.getFile(type, null)) ?? "");
  return checked(type, await read().catch(() => undefined), type);
}
