import { withoutQuery } from "@sunvale/foundation/http/urls";
import type { RequestBuilder } from "@sunvale/foundation/pipes/requestBuilder";
import {
  createRequestBuilder,
  makePipesCall,
  type RequestOptions,
} from "../../plugin-utils/pipesClientService";
import { log_debug } from "../logger";

export const buildOAuthRequest = (options: RequestOptions) =>
  createRequestBuilder({ ...options, method: "post" });

export function performOAuthRequest(name: string, request: RequestBuilder): Promise<unknown> {
  log_debug(`${name}: print request`, {
    method: request.method,
    url: request.url && withoutQuery(request.url),
  });
  return makePipesCall(request);
}
