import type { ServerResponse } from "node:http";

export interface Answer {
  status: number;
  type: string;
  body: string | Uint8Array;
  /** Seconds for which clients may cache the answer. */
  age?: number;
  /** Seconds for which the service wants no further request. */
  retryAfter?: number;
}

export const json = (content: unknown, status = 200): Answer => ({
  status,
  type: "application/json",
  body: JSON.stringify(content),
});

export const notFound = (path: string) => json({ error: `There is nothing at ${path}` }, 404);

/** Apps on other origins may read everything: the service holds no secrets. */
const CORS = {
  "access-control-allow-origin": "*",
  "access-control-expose-headers": "Retry-After",
};

export function send(response: ServerResponse, answer: Answer): void {
  const { status, type, body, age = 0, retryAfter } = answer;
  response.writeHead(status, {
    ...CORS,
    "content-type":
      type.startsWith("text/") || type.endsWith("json") ? `${type}; charset=utf-8` : type,
    "content-length": Buffer.byteLength(body),
    "cache-control": age > 0 ? `public, max-age=${age}` : "no-store",
    ...(retryAfter && { "retry-after": String(retryAfter) }),
  });
  response.end(body);
}

export function sendPreflight(response: ServerResponse, headers = "*"): void {
  response.writeHead(204, {
    ...CORS,
    "access-control-allow-methods": "GET, POST, PUT, DELETE, OPTIONS",
    "access-control-allow-headers": headers,
    "access-control-max-age": "600",
  });
  response.end();
}
