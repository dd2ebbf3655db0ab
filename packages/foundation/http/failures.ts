import { isWebPage } from "@sunvale/host/webPage";
import { memberOf } from "../values/memberOf";
import { valueAt } from "../values/path";
import { asText } from "../values/text";

/** A request that could not be sent. `code` is the HTTP status that describes the reason. */
export class RequestError extends Error {
  override readonly name = "RequestError";
  constructor(
    readonly code: number,
    message: string,
    readonly data?: unknown,
  ) {
    super(message);
  }
}

export const createError = (status: number, text: string, data?: unknown) =>
  new RequestError(status, text, data);

/**
 * The reason for a failed request: the service cannot be reached, it has a temporary problem, or it refuses the
 * request and will refuse it again.
 */
export type FailureKind = "unanswered" | "trouble" | "refusal";

const PASSING_STATUSES = [408, 429];

/** The statuses with which a proxy or a network's sign-in refuses requests that never reach the service. */
const PROXY_STATUSES = [403, 407];

export const statusOf = (failure: unknown) =>
  Number(valueAt(failure, "response.status") ?? memberOf(failure, "code"));

const isFromProxy = (failure: unknown): boolean =>
  PROXY_STATUSES.includes(statusOf(failure)) &&
  isWebPage(asText(valueAt(failure, "response.data")) ?? "");

export function kindOfFailure(failure: unknown): FailureKind {
  const status = statusOf(failure);
  const mayPass = PASSING_STATUSES.includes(status) || isFromProxy(failure);
  if (status >= 400 && status < 500 && !mayPass) return "refusal";
  return memberOf(failure, "request") && !memberOf(failure, "response") ? "unanswered" : "trouble";
}

/** A television's clock may be years off, and a date has to end some day. */
const LONGEST_SILENCE = 3_600_000;

/** Milliseconds for which a failing service wants no further request: its "Retry-After", in seconds or as a date. */
export function silenceAfter(failure: unknown): number {
  const headers = valueAt(failure, "response.headers");
  const wish = memberOf(headers, "retry-after");
  const seconds = Number(wish);
  // The device's clock may be hours off, so the service's own one counts.
  const now = Date.parse(String(memberOf(headers, "date"))) || Date.now();
  const silence = Number.isNaN(seconds) ? Date.parse(String(wish)) - now : seconds * 1000;
  return Math.min(Math.max(silence || 0, 0), LONGEST_SILENCE);
}

/** Whether a body is a web page: the network of a hotel or a proxy may answer with one in place of the server. */
export const isPage = (body: unknown): boolean =>
  Boolean(asText(body)?.trimStart().startsWith("<"));

/** The statuses of requests that are refused for what they say. Others may be accepted later, even a 404. */
const LASTING_REFUSALS = [400, 410, 422];

/** Whether the service will never accept the request. */
export const isRefusedForGood = (failure: unknown): boolean =>
  LASTING_REFUSALS.includes(statusOf(failure)) && !isPage(valueAt(failure, "response.data"));

export const MISSING_PLUGIN = "MISSING_PLUGIN";
export const UNKNOWN_ERROR = "UNKNOWN_ERROR";

const withStatus = (text: string, status: number | string) =>
  `${text} - request failed with status code ${status}`;

export const RESPONSES = {
  400: withStatus("Bad request", 400),
  401: withStatus("Unauthorized", 401),
  402: withStatus("Payment Required", 402),
  403: withStatus("Forbidden", 403),
  404: withStatus("Not Found", 404),
  408: "Request Timeout- request failed with status code 408",
  500: withStatus("Internal Server Error", 500),
  502: withStatus("Bad Gateway", 502),
  503: withStatus("Service Unavailable", 503),
  504: withStatus("Gateway Timeout", 504),
  noResponse: "Request Failed - unable to complete request, no response from server",
  unknown: "Request Failed - unable to setup request, unknown error",
} as const;

const texts: Record<string, string> = RESPONSES;

/** The description of a failed request for the log. */
export function getParsedResponse(failure: unknown) {
  const response = valueAt(failure, "response");
  const config = valueAt(response, "config") ?? valueAt(failure, "config");
  const status = valueAt(response, "data.statusCode") ?? valueAt(response, "status");
  const statusCode = response ? String(status) : undefined;
  const unanswered = valueAt(failure, "request") ? RESPONSES.noResponse : RESPONSES.unknown;
  const reason = statusCode
    ? (valueAt(response, "data.message") ??
      texts[statusCode] ??
      `Request failed with status code ${statusCode}`)
    : valueAt(failure, "message") || unanswered;
  const message = `Error: ${reason}`;
  return {
    message,
    exception: message,
    localOnly: false,
    data: {
      context: valueAt(failure, "context"),
      name: memberOf(failure, "name"),
      params: valueAt(config, "params"),
      url: valueAt(config, "url"),
      ...(statusCode && { statusCode }),
    },
  };
}
