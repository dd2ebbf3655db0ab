import type { DataSourceMapping, PipesContextKey } from "@sunvale/config/formats";
import type { HttpMethod } from "../http/constants";
import { createError } from "../http/failures";
import { orvoPipesClientLogger as logger } from "../logging/loggers";
import { appStore } from "../store/appStore";
import { memberOf } from "../values/memberOf";
import { getClientForGetMethod, getClientForPostMethod, missingPluginError } from "./clients";
import { type ContextSource, getContext } from "./contextValues";
import { findEndpointForUrl, type PipesEndpoints } from "./endpoints";
import { getInflatedDataSourceUrl, isDynamicUrl, requiresContext } from "./inflation";
import { buildContext, mergeHeaders, type RequestContext } from "./requestContext";

type Values = Record<string, unknown>;

/** The parameters of an HTTP request, without its address. */
export interface PipesRequestParams {
  method: string;
  params: Values;
  headers: Values;
  data: Values;
}

export type PipesCallResult =
  | { response: unknown; code: number; headers: unknown; config: unknown; request: unknown }
  | { response: null; code: number | string | undefined; error: unknown };

export interface RequestBuilderOptions {
  endpoints?: PipesEndpoints | null;
  getContext?: ContextSource;
  entryContext?: unknown;
  screenContext?: unknown;
}

/** Builds and sends one request, as the endpoint for its address requires it. */
export class RequestBuilder {
  url: string | undefined;
  /** In lower case. */
  method = "get";
  params: Values | undefined;
  headers: Values | undefined;
  body: Values | undefined;
  /** In milliseconds; without a number, the limit of the HTTP client applies. */
  timeout: number | undefined;
  /** Cancels the request. */
  signal: AbortSignal | undefined;
  additionalContextKeys: PipesContextKey[] = [];
  requestParams: Partial<PipesRequestParams> = {};
  entryContext: unknown;
  screenContext: unknown;
  readonly endpoints: PipesEndpoints;
  readonly getContext: ContextSource;

  constructor(options: RequestBuilderOptions = {}) {
    this.endpoints = options.endpoints ?? appStore.get("pipesEndpoints") ?? {};
    this.getContext = options.getContext ?? getContext({ appData: appStore.get("appData") });
    this.entryContext = options.entryContext;
    this.screenContext = options.screenContext;
  }

  static get = (url?: string) => new RequestBuilder().setUrl(url).call();

  static post = (url?: string, body: Values = {}) =>
    new RequestBuilder().setUrl(url).setMethod("post").addBodyParams(body).call();

  static build = (url: string, throwIfMissing = false, method?: HttpMethod) =>
    new RequestBuilder().build(url, throwIfMissing, method);

  /** Placeholders in the address are filled from the contexts that the mapping names. */
  setUrl(url: string | undefined, mapping?: DataSourceMapping | null): this {
    const { entryContext: entry, screenContext: screen } = this;
    const missing =
      isDynamicUrl(url) &&
      ((!mapping && "mapping") ||
        (requiresContext("entry", mapping) && !entry && "entry context") ||
        (requiresContext("screen", mapping) && !screen && "screen context"));
    if (missing) {
      logger.error({
        message: `You are trying to set a dynamic url without an providing the ${missing}`,
        data: { url, entryContext: entry, screenContext: screen, mapping },
      });
      return this;
    }
    this.url = isDynamicUrl(url)
      ? getInflatedDataSourceUrl({ source: url, mapping, contexts: { entry, screen } })
      : url;
    return this;
  }

  setMethod(method?: string): this {
    this.method = method?.toLowerCase() || "get";
    return this;
  }

  setEntryContext(entry: unknown): this {
    this.entryContext = entry;
    return this;
  }

  setScreenContext(screen: unknown): this {
    this.screenContext = screen;
    return this;
  }

  addQueryParams(params: Values): this {
    this.params = { ...this.params, ...params };
    return this;
  }

  addHeaders(headers: Values): this {
    this.headers = mergeHeaders(this.headers, headers);
    return this;
  }

  addBodyParams(body: Values): this {
    this.body = { ...this.body, ...body };
    return this;
  }

  addContextKey(...keys: PipesContextKey[]): this {
    this.additionalContextKeys = [...this.additionalContextKeys, ...keys];
    return this;
  }

  async buildRequest(throwIfMissing = false): Promise<PipesRequestParams | null> {
    const { url, method } = this;
    if (!url) {
      logger.error(
        "You are trying to build a request without a url, please provide one calling setUrl method",
      );
      return null;
    }
    const context = await this.buildContext(url, this.findEndpoint(url, method, throwIfMissing));
    const request = {
      method,
      params: { ...this.params, ...context.params },
      headers: mergeHeaders(this.headers, context.headers),
      data: { ...this.body, ...context.body },
    };
    this.requestParams = request;
    return request;
  }

  async buildRequestWithUrl() {
    const request = await this.buildRequest();
    return request && { ...request, url: this.url };
  }

  /**
   * Builds the request for an address. If there is no endpoint for the address, it throws or returns an empty record.
   */
  async build(
    url: string,
    throwIfMissing = false,
    method: HttpMethod = "get",
    body: Values = {},
  ): Promise<Partial<PipesRequestParams>> {
    const endpoint = this.findEndpoint(url, method, throwIfMissing);
    if (!endpoint) return {};
    const context = await this.buildContext(url, endpoint);
    return {
      method,
      params: context.params,
      headers: context.headers,
      data: { ...body, ...context.body },
    };
  }

  async call(throwIfMissing = false): Promise<PipesCallResult | null> {
    const { url, method, timeout, signal } = this;
    if (!url) {
      logger.error(
        "You are trying to perform a request without a url, please provide one calling setUrl method",
      );
      return null;
    }
    const request = await this.buildRequest(throwIfMissing);
    const { data = {}, ...own } = request ?? {};
    const config = { ...own, timeout, signal };
    try {
      if (method !== "get" && method !== "post") {
        throw createError(405, `No request can be sent with the method ${method}`, { url });
      }
      const result =
        method === "post"
          ? await getClientForPostMethod(url).post(url, data, config)
          : await getClientForGetMethod(url)?.get(url, config);
      if (!result) throw missingPluginError(url);
      const { data: response, status: code, headers, config: sent, request: made } = result;
      return { response, code, headers, config: sent, request: made };
    } catch (error) {
      return { error, response: null, code: codeOf(error) };
    }
  }

  private findEndpoint(url: string, method: string, throwIfMissing: boolean) {
    const endpoint = findEndpointForUrl(url, this.endpoints, method);
    if (!endpoint && throwIfMissing) {
      const data = { url, endpoints: this.endpoints };
      throw createError(403, "Provided url is missing in the endpoints list", data);
    }
    return endpoint;
  }

  private buildContext(url: string, endpoint: string | undefined): Promise<RequestContext> {
    const { endpoints, getContext, additionalContextKeys } = this;
    const own = (endpoint && endpoints[endpoint]?.context_obj) || [];
    const contextKeys = [...own, ...additionalContextKeys];
    return buildContext({ url, endpoint, endpoints, contextKeys, getContext });
  }
}

export { RequestBuilder as PipesRequestBuilder };

function codeOf(error: unknown): number | string | undefined {
  const code = memberOf(error, "code");
  return typeof code === "number" || typeof code === "string" ? code : undefined;
}
