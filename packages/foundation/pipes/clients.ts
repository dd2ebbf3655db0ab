import { isRecord } from "@sunvale/config/values/isRecord";
import { createError } from "../http/failures";
import { type HttpClient, httpClient, type RequestConfig } from "../http/httpClient";
import { splitUrl } from "../http/urls";
import type { PluginList } from "../plugins/model";
import { moduleOperation } from "../plugins/operations";
import { appStore } from "../store/appStore";
import { HEADERS } from "./constants";
import { mergeHeaders } from "./requestContext";

const PLUGIN_SCHEME = "pipesv2";

/** Whether the feed comes from a plugin of the app and not from a service. */
export const isPluginFeed = (url: string) => splitUrl(url)?.scheme === PLUGIN_SCHEME;

interface Answer {
  data: unknown;
  status: number;
  headers?: unknown;
  config?: unknown;
  request?: unknown;
}

interface FeedGetter {
  get(url: string, config?: RequestConfig): Promise<Answer>;
}

const withFormat = (config: RequestConfig = {}): RequestConfig => ({
  ...config,
  headers: mergeHeaders(HEADERS, config.headers),
});

const pipesHttpClient: HttpClient = {
  get: (url, config) => httpClient.get(url, withFormat(config)),
  post: (url, data, config) => httpClient.post(url, data, withFormat(config)),
};

/**
 * The client for an address. A "pipesv2://" address names the plugin that serves the feed; without that plugin there
 * is no client.
 */
export function getClientForGetMethod(
  url: string,
  plugins: PluginList = appStore.get("plugins"),
): FeedGetter | undefined {
  if (!isPluginFeed(url)) return pipesHttpClient;
  const getDataSource = moduleOperation(
    findDataSourcePlugin(url, plugins)?.module,
    "getDataSource",
  );
  return (
    getDataSource && { get: async (...request) => readAnswer(url, await getDataSource(...request)) }
  );
}

/** Plugins pass the address, as they do for the other method. */
export const getClientForPostMethod = (_url?: string): Pick<HttpClient, "post"> => pipesHttpClient;

export const findDataSourcePlugin = (url: string, plugins: PluginList) =>
  plugins.find(({ identifier }) => identifier === splitUrl(url)?.host);

export const missingPluginError = (url: string) =>
  createError(
    404,
    `the plugin required for ${url} was not found, or doesn't have a getDataSource method`,
  );

/** Reads a plugin's answer, which has a status as a server's has; throws for an error status. */
function readAnswer(url: string, answer: unknown): Answer {
  const {
    status = 500,
    data = null,
    error = null,
  }: Record<string, unknown> = isRecord(answer) ? answer : {};
  const code = Number(status);
  if (code >= 200 && code < 300 && !error) return { data, status: code };
  const message = error instanceof Error ? error.message : `${url} answered with ${code}`;
  throw createError(code, message, { url, error });
}
