import type {
  AppLayout,
  CellStyles,
  PipesEndpointsFile,
  PluginConfigurationRecord,
  RemoteConfigurations,
  RuntimeConfigurationUrls,
} from "@sunvale/config/formats";
import { fetchJson } from "@sunvale/foundation/http/httpClient";
import { layoutFrom } from "@sunvale/foundation/layouts/layoutForm";
import {
  cellStylesFrom,
  endpointsFrom,
  pluginConfigurationsFrom,
} from "@sunvale/foundation/store/fileForms";
import { mapOf, valuesFrom } from "@sunvale/foundation/values/fromOutside";
import { isEmpty } from "@sunvale/foundation/values/isEmpty";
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

type Reader<Part> = (file: unknown) => Part | undefined;

/** An empty file is valid. A file with content from which nothing can be read is a different kind of file. */
const unlessUnread =
  <Part extends object>(read: Reader<Part>): Reader<Part> =>
  (file) => {
    const part = read(file);
    return isEmpty(part) && !isEmpty(file) ? undefined : part;
  };

/** A login page or an error in JSON may also arrive with status 200, and must not replace the copy that ships. */
const READERS: { [Name in PartName]: Reader<ConfigurationParts[Name]> } = {
  remoteConfigurations: unlessUnread(mapOf(valuesFrom)),
  pluginConfigurations: unlessUnread(pluginConfigurationsFrom),
  cellStyles: unlessUnread(cellStylesFrom),
  tabletCellStyles: unlessUnread(cellStylesFrom),
  layout: layoutFrom,
  tabletLayout: layoutFrom,
  pipesEndpoints: unlessUnread(endpointsFrom),
};

/** The browsers of older televisions ignore a cause that is given to the constructor. */
const refusalOf = (source: string, cause: unknown) =>
  Object.assign(new Error(`cannot retrieve configuration data for ${source}`), { cause });

async function readPart<Name extends PartName>(
  name: Name,
  source: string,
  read: () => Promise<unknown>,
): Promise<Parts> {
  const parts: Parts = {};
  try {
    parts[name] = READERS[name](await read());
    if (!parts[name]) throw new Error("The file is missing, or holds something else");
  } catch (cause) {
    throw refusalOf(source, cause);
  }
  return parts;
}

/** Newer layouts request feeds only from known endpoints; without any, every screen would stay empty. */
export function requireEndpoints({ layout, pipesEndpoints }: Parts, source: string): void {
  if (layout?.api_version === "v2" && pipesEndpoints && isEmpty(pipesEndpoints.endpoints))
    throw refusalOf(source, new Error('A layout of "api_version" "v2" needs endpoints'));
}

function newLoad() {
  let arrive = () => {};
  const firstFile = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  return {
    files: new Map<string, Promise<unknown>>(),
    end: new AbortController(),
    firstFile,
    arrive,
  };
}

let load = newLoad();

/** Each start requests a file only once, however many callers read it. A failed request may be repeated. */
export function fetchFileOnce(url: string): Promise<unknown> {
  const { files, end, arrive } = load;
  const known = files.get(url);
  if (known) return known;
  const file = fetchJson(url, { signal: end.signal });
  files.set(url, file);
  file.then(arrive, () => files.delete(url));
  return file;
}

/** Resolves when any file of this start has arrived. */
export const firstFile = (): Promise<void> => load.firstFile;

/** Lets a new start request the files again. */
export function beginFiles(): void {
  if (load.end.signal.aborted) load = newLoad();
}

/** Cancels all requests for files: a browser has few connections, and the first screen needs them. */
export function endFiles(): void {
  load.end.abort();
  load.files.clear();
}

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
  readPart(type, type, async () => {
    const text = await getHost().appLoader?.getFile(type, null);
    load.arrive();
    return JSON.parse(text ?? "");
  });
