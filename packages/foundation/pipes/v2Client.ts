/*
 * Sends feed requests with the parameters, headers and body that a request builder derives from
 * the endpoints and the current context. A request drops the ctx parameter from its address, has
 * the rest built, writes a log entry and goes to the client chosen for that address. Endpoints,
 * context and plugins can be replaced at any time; a request reads them as it needs them.
 */
import { v5 as uuidFromText } from "uuid";
import type { RequestConfig } from "../http/httpClient";
import { dropUrlParams } from "../http/urls";
import { orvoPipesClientLogger } from "../logging/loggers";
import type { PluginList } from "../plugins/model";
import { getClientForGetMethod, getClientForPostMethod, missingPluginError } from "./clients";
import type { ContextSource } from "./contextValues";
import type { PipesEndpoints } from "./endpoints";
import { RequestBuilder } from "./requestBuilder";
import { mergeHeaders } from "./requestContext";

interface ClientOptions {
  endpoints: PipesEndpoints | null;
  getContext: ContextSource;
  plugins: PluginList;
}

export interface FeedAnswer {
  response: unknown;
  code: number;
}

/**
 * The same namespace and text give the same hash, so changing this value would give equal requests
 * different identifiers in the log.
 */
const URL_NAMESPACE = "6ba7b811-9dad-11d1-80b4-00c04fd430c8";

/** Identifies a request in the log by a hash, because its parameters contain tokens. */
const buildEventUUID = (request: { baseUrl: string; params: unknown }) =>
  uuidFromText(JSON.stringify(request), URL_NAMESPACE);

/** Requests only addresses that have an endpoint, each with the values that its endpoint requires. */
export class OrvoPipesV2Client {
  private endpoints: PipesEndpoints | null;
  private getContext: ContextSource;
  private plugins: PluginList;

  constructor({ endpoints, getContext, plugins }: ClientOptions) {
    this.endpoints = endpoints;
    this.getContext = getContext;
    this.plugins = plugins;
  }

  setEndpoints(endpoints: PipesEndpoints | null): void {
    this.endpoints = endpoints;
  }

  setGetContext(getContext: ContextSource): void {
    this.getContext = getContext;
  }

  setPlugins(plugins: PluginList): void {
    this.plugins = plugins;
  }

  async get(feedUrl: string, config: RequestConfig = {}): Promise<FeedAnswer> {
    // Building, logging and sending all use this shortened address.
    const url = dropUrlParams(["ctx"], feedUrl);
    const request = await this.getRequestBuilder().build(url, true, "get");
    // Where both sides name a parameter, the value from the request builder wins.
    const params = { ...config.params, ...request.params };
    orvoPipesClientLogger.debug({
      message: "performing get request",
      data: { url, event_uuid: buildEventUUID({ baseUrl: url, params }) },
    });
    const client = this.getClientForGet(url);
    // Being inside an async method, this reaches the caller as a rejection, after the log entry
    // was written.
    if (!client) throw missingPluginError(url);
    const headers = mergeHeaders(config.headers, request.headers);
    // The merged params and headers have to come last. Either spread could otherwise put back one
    // side's own set and lose the other's.
    const whole = { ...config, ...request, params, headers };
    const { data: response, status: code } = await client.get(url, whole);
    return { response, code };
  }

  async post(feedUrl: string, body: Record<string, unknown> = {}): Promise<FeedAnswer> {
    const url = dropUrlParams(["ctx"], feedUrl);
    const request = await this.getRequestBuilder().build(url, true, "post", body);
    // The body that is sent is the one the builder returned, not the argument. It is taken out
    // because the client expects it apart from the configuration.
    const { data: sent, ...requestConfig } = request;
    orvoPipesClientLogger.debug({
      message: "performing post request",
      data: { url, requestConfig: request, body: sent },
    });
    const client = this.getClientForPost(url);
    const { data: response, status: code } = await client.post(url, sent, requestConfig);
    return { response, code };
  }

  /**
   * The plugins are read at each call, so a list given to setPlugins counts from the next lookup.
   */
  getClientForGet = (url: string) => getClientForGetMethod(url, this.plugins);
  getClientForPost = getClientForPostMethod;
  /**
   * A new builder for each request picks up replaced endpoints without any further step.
   */
  getRequestBuilder = () =>
    new RequestBuilder({ endpoints: this.endpoints, getContext: this.getContext });
}
