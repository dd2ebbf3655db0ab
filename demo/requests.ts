import type { IncomingHttpHeaders, IncomingMessage } from "node:http";
import { buffer } from "node:stream/consumers";

/** One request as the app sent it, its body and its "ctx" parameter decoded. */
export interface ReceivedRequest {
  method: string;
  /** The origin under which the app reaches the service. */
  origin: string;
  path: string;
  query: Record<string, string>;
  headers: IncomingHttpHeaders;
  context: Record<string, unknown>;
  body: unknown;
}

export async function receive(request: IncomingMessage): Promise<ReceivedRequest> {
  const origin = `http://${request.headers.host ?? "localhost"}`;
  const { pathname, searchParams } = new URL(request.url ?? "/", origin);
  const text = (await buffer(request)).toString("utf8");
  return {
    method: request.method ?? "GET",
    origin,
    path: decodeURI(pathname),
    query: Object.fromEntries(searchParams),
    headers: request.headers,
    context: decodeContext(searchParams.get("ctx")),
    body: parseBody(text, request.headers["content-type"]),
  };
}

/** Decodes the "ctx" parameter, in which the app sends the values that a feed requires: Base64 of JSON in UTF-8. */
function decodeContext(parameter: string | null): Record<string, unknown> {
  // An unencoded "+" is decoded as a blank.
  const text = Buffer.from((parameter ?? "").replaceAll(" ", "+"), "base64").toString("utf8");
  const context = text ? parseJson(text) : {};
  return typeof context === "object" && context !== null ? { ...context } : {};
}

function parseBody(text: string, type = ""): unknown {
  if (!text) return undefined;
  if (type.includes("form-urlencoded")) return Object.fromEntries(new URLSearchParams(text));
  return parseJson(text) ?? text;
}

export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
