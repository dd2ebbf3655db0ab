import type { DataSourceMapping } from "@sunvale/config/formats";
import { RequestBuilder } from "@sunvale/foundation/pipes/requestBuilder";
import { isEmpty } from "@sunvale/foundation/values/isEmpty";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { AnsweredError } from "./failures";

/** The address of a request, with the mapping that fills in its placeholders. */
export interface DataSource {
  source?: string | null;
  mapper?: DataSourceMapping | null;
}

export interface RequestOptions {
  dataSource: DataSource;
  entry?: unknown;
  river?: unknown;
  bodyParams?: Record<string, unknown>;
  headers?: Record<string, unknown> | null;
  method?: string;
  /** Milliseconds. */
  timeout?: number;
}

export function createRequestBuilder({
  dataSource,
  entry,
  river,
  bodyParams,
  headers = null,
  method = "post",
  timeout,
}: RequestOptions): RequestBuilder {
  const builder = new RequestBuilder();
  builder.timeout = timeout;
  if (entry) builder.setEntryContext(entry);
  builder.setScreenContext(river ?? {});
  if (headers) builder.addHeaders(headers);
  if (bodyParams) builder.addBodyParams(bodyParams);
  return builder.setMethod(method).setUrl(dataSource.source ?? "", dataSource.mapper);
}

export const buildRequest = (builder: RequestBuilder) => builder.buildRequest();

/**
 * Returns the response's body; fails also when the body contains an error. Some servers write `"error": false` into
 * successful answers.
 */
export async function makePipesCall(builder: RequestBuilder): Promise<unknown> {
  const result = await builder.call();
  if (!result) throw new Error("The request has no address");
  if ("error" in result) throw result.error;
  const error = memberOf(result.response, "error");
  if (error && error !== "false" && !isEmpty(error)) {
    throw new AnsweredError(typeof error === "string" ? error : JSON.stringify(error));
  }
  return result.response;
}

export const pipesClientService = { createRequestBuilder, buildRequest, makePipesCall };
