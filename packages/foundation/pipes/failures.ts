/** A request that could not even be made: `code` is a status, as a server would have answered. */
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

const member = (value: unknown, ...path: string[]): unknown =>
  path.reduce<unknown>(
    (found, name) =>
      typeof found === "object" && found !== null ? Reflect.get(found, name) : undefined,
    value,
  );

/** What the log says of a failed request. */
export function getParsedResponse(failure: unknown) {
  const response = member(failure, "response");
  const config = member(response, "config") ?? member(failure, "config");
  const status = member(response, "data", "statusCode") ?? member(response, "status");
  const statusCode = response ? String(status) : undefined;
  const reason = statusCode
    ? (member(response, "data", "message") ?? texts[statusCode] ?? withStatus("Error", statusCode))
    : member(failure, "message") ||
      (member(failure, "request") ? RESPONSES.noResponse : RESPONSES.unknown);
  const message = `Error: ${reason}`;
  return {
    message,
    exception: message,
    localOnly: false,
    data: {
      context: member(failure, "context"),
      name: member(failure, "name"),
      params: member(config, "params"),
      url: member(config, "url"),
      ...(statusCode && { statusCode }),
    },
  };
}
