import { isRecord } from "@sunvale/config/values/isRecord";
import { orvoPipesClientLogger } from "../logging/loggers";
import { toStoredText } from "../storage/storedText";
import { messageOf } from "../values/messageOf";
import { isNotNil } from "../values/nil";
import { safeParse } from "../values/safeParse";
import { CONTENT_TYPES, type HttpMethod, NETWORK_TIMEOUT } from "./constants";
import { encodeQuery, replaceUrlParams } from "./urls";

export interface RequestConfig {
  params?: Record<string, unknown>;
  headers?: Record<string, unknown>;
  timeout?: number;
  /** Cancels the request. */
  signal?: AbortSignal;
}

export interface SentRequest extends RequestConfig {
  url: string;
  method: HttpMethod;
  data?: unknown;
}

export interface HttpResponse {
  /** The parsed body, or its text when it is not JSON. */
  data: unknown;
  status: number;
  headers: Record<string, string>;
  config: SentRequest;
  request: { url: string };
}

/** An answer with an error status, or a request without an answer, for which `code` gives the reason. */
export class HttpError extends Error {
  override readonly name = "HttpError";
  readonly response?: HttpResponse;
  readonly code?: "ECONNABORTED" | "ERR_NETWORK";

  constructor(
    message: string,
    readonly config: SentRequest,
    readonly request: { url: string },
    { response, code }: Pick<HttpError, "response" | "code">,
  ) {
    super(message);
    this.response = response;
    this.code = code;
  }
}

export const httpClient = {
  get: (url: string, config: RequestConfig = {}) => send({ ...config, url, method: "get" }),
  post: (url: string, data?: unknown, config: RequestConfig = {}) =>
    send({ ...config, url, method: "post", data }),
};

export type HttpClient = typeof httpClient;

/** Fetches JSON. If the server answers with a page instead, this counts as a failure. */
export async function fetchJson(url: string, config?: RequestConfig): Promise<unknown> {
  const { data } = await httpClient.get(url, config);
  if (typeof data === "string") throw new Error(`${url} answers with something else than JSON`);
  return data;
}

async function send(config: SentRequest): Promise<HttpResponse> {
  const request = { url: replaceUrlParams(config.url, config.params ?? {}) };
  const response = await exchange(config, request);
  if (response.status >= 200 && response.status < 300) return response;
  const message = `Request failed with status code ${response.status}`;
  throw new HttpError(message, config, request, { response });
}

/** Rejects only if the complete answer does not arrive in time. */
async function exchange(config: SentRequest, request: { url: string }): Promise<HttpResponse> {
  const { method, timeout = NETWORK_TIMEOUT, signal } = config;
  const message = content(config);
  const limit = new AbortController();
  const stop = () => limit.abort();
  const timer = setTimeout(stop, timeout);
  signal?.addEventListener("abort", stop);
  if (signal?.aborted) stop();
  try {
    const answer = await fetch(request.url, {
      method: method.toUpperCase(),
      signal: limit.signal,
      ...message,
    });
    const data = parseBody(await answer.text());
    return { data, status: answer.status, headers: readHeaders(answer.headers), config, request };
  } catch (error) {
    throw limit.signal.aborted && !signal?.aborted
      ? new HttpError(`timeout of ${timeout}ms exceeded`, config, request, { code: "ECONNABORTED" })
      : new HttpError(messageOf(error), config, request, { code: "ERR_NETWORK" });
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener("abort", stop);
  }
}

function readHeaders(headers: Headers): Record<string, string> {
  const read: Record<string, string> = {};
  headers.forEach((value, name) => {
    read[name] = value;
  });
  return read;
}

/** A number stays a text, because a long one is an identifier and would lose digits. */
function parseBody(text: string): unknown {
  const parsed = safeParse(text);
  return typeof parsed === "number" ? text : parsed;
}

const CONTENT_TYPE = "content-type";

/**
 * Leaves out the content type if there is no body, because it would make browsers send a second request first, to ask
 * for permission.
 */
function content({ method, data, headers = {} }: SentRequest) {
  const sent = sendableHeaders(headers);
  const type = sent[CONTENT_TYPE] ?? CONTENT_TYPES.json;
  delete sent[CONTENT_TYPE];
  if (method === "get" || data === undefined) return { headers: sent };
  const body = encodeBody(data, type);
  // The platform adds the boundary that separates the parts.
  if (body instanceof FormData) return { headers: sent, body };
  return { headers: { ...sent, [CONTENT_TYPE]: type }, body };
}

function encodeBody(data: unknown, contentType: string): string | FormData {
  if (!isRecord(data)) return typeof data === "string" ? data : JSON.stringify(data);
  if (contentType.startsWith(CONTENT_TYPES.form_encoded)) return encodeQuery(data);
  if (!contentType.startsWith(CONTENT_TYPES.form_data)) return JSON.stringify(data);
  const form = new FormData();
  for (const [name, value] of Object.entries(data)) {
    if (isNotNil(value)) form.append(name, toStoredText(value));
  }
  return form;
}

/**
 * The text of a value in a header, where only ASCII arrives safely. JSON can escape all other letters, such as those of
 * a viewer's name.
 */
export const toHeaderText = (value: unknown): string =>
  typeof value === "string"
    ? value
    : toStoredText(value).replace(
        /[\u0080-\uffff]/g,
        (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, "0")}`,
      );

const HEADER_NAME = /^[\w!#$%&'*+.^`|~-]+$/;
const HEADER_VALUE = /^[\t\x20-\x7e\x80-\xff]*$/;

/** Leaves out invalid headers, because the platform would refuse the whole request for one of them. */
function sendableHeaders(headers: Record<string, unknown>): Record<string, string> {
  const sendable: Record<string, string> = {};
  for (const [name, value] of Object.entries(headers)) {
    if (!isNotNil(value)) continue;
    const text = toHeaderText(value);
    if (HEADER_NAME.test(name) && HEADER_VALUE.test(text)) {
      sendable[name.toLowerCase()] = text;
    } else {
      orvoPipesClientLogger.error({ message: `A request goes out without its header ${name}` });
    }
  }
  return sendable;
}
