import { LISTS_PATH } from "@sunvale/config/service/feeds";
import { isRecord } from "@sunvale/config/values/isRecord";
import { type Answer, json, notFound } from "./answer";
import type { ReceivedRequest } from "./requests";

type Content = Record<string, unknown>;
type Change = (answer: Answer, request: ReceivedRequest) => Answer;

const page = (text: string): Answer => ({ status: 200, type: "text/html", body: text });

/** Makes a fault that changes the content of the normal answer, a record or a list. */
const content =
  (change: (content: Content, request: ReceivedRequest) => unknown): Change =>
  (answer, request) =>
    json(change(JSON.parse(String(answer.body)), request), answer.status);

/** The faults that an answer can have. "silent" never answers, "cut" closes the connection. */
const FAULTS = {
  silent: (answer) => answer,
  cut: (answer) => answer,
  error: () => json({ error: "The service is out of order" }, 500),
  busy: () => json({ error: "Too many viewers" }, 503),
  refused: () => json({ error: "This is not for you" }, 403),
  /** Errors of the protocol for signing in devices; one of them has the status 200. */
  "slow-down": () => json({ error: "slow_down" }, 400),
  denied: () => json({ error: "access_denied" }, 400),
  expired: () => json({ error: "expired_token" }, 400),
  "refused-quietly": () => json({ error: "invalid_grant" }),
  invalid: () => json({ error: "The request makes no sense" }, 400),
  missing: (_, { path }) => notFound(path),
  /** A proxy answers this in place of a stopped server. */
  unrouted: () => ({ status: 404, type: "text/plain", body: "404 page not found" }),
  broken: (answer) => ({ ...answer, body: Buffer.from(answer.body.toString()).reverse() }),
  html: () => page("<!doctype html><title>Welcome</title><h1>Sign in to this network</h1>"),
  empty: () => ({ status: 200, type: "application/json", body: "" }),
  null: () => json(null),
  "{}": () => json({}),
  huge: content((answer) => ({ ...answer, padding: "sunvale ".repeat(4_000_000) })),
  endless: content((feed, { origin, path, query }) => {
    const page = Number(query.page ?? 1);
    const entries = Array.isArray(feed.entry) ? feed.entry : [];
    return {
      ...feed,
      entry: entries.map((entry) => ({ ...entry, id: `${entry.id}-${page}` })),
      next: `${origin}${path}?page=${page + 1}`,
    };
  }),
  gaps: content((feed) => ({ ...feed, entry: [null, ...Object.values(Object(feed.entry)), null] })),
  "no-screens": content(({ screens, ...layout }) => layout),
  "other-layout": content((layout) => ({ ...layout, id: "0b7de8a4-93c1-4f52-8a6e-5d20c4f1b397" })),
  /** Changes the app's configuration so that it syncs its lists with the service, for a viewer with this token. */
  "lists-in-step": content((records, { origin }) =>
    withValues(
      Object.values(records).map((record) => inStep(record, origin)),
      MOCK_VIEWER,
    ),
  ),
} satisfies Record<string, Change>;

/** Only for tests: without these values the lists belong to the viewer who has signed in. */
const MOCK_VIEWER = {
  "*.configuration_json.debug_mock_user_id_enabled": "on",
  "*.configuration_json.debug_mock_user_id_value": "a-viewer",
};

const LISTS = new Map([
  ["continue-watching", "begun"],
  ["local_storage_favourites_action", "favourites"],
]);

function inStep(record: unknown, origin: string): unknown {
  if (!isRecord(record) || !isRecord(record.plugin)) return record;
  const list = LISTS.get(String(record.plugin.identifier));
  if (!list) return record;
  const key = "kiteframe-login-flow.access_token";
  const synced = {
    enable_server_sync: true,
    user_identifier_storage_key: key,
    user_token_storage_key: key,
    synced_feed: { source: `${origin}${LISTS_PATH}${list}` },
    server_sync_feed: { source: `${origin}${LISTS_PATH}events` },
  };
  return { ...record, configuration_json: { ...Object(record.configuration_json), ...synced } };
}

export type FaultName = keyof typeof FAULTS;

const UNHEARD: FaultName[] = [
  "silent",
  "cut",
  "error",
  "busy",
  "refused",
  "invalid",
  "unrouted",
  "html",
];

/** Whether the fault also keeps the service from acting on the request. */
export const isUnheard = ({ answer }: Fault) => answer !== undefined && UNHEARD.includes(answer);

export interface Fault {
  /** The beginning of the affected paths. */
  path: string;
  /** Milliseconds before the answer. */
  delay?: number;
  answer?: FaultName;
  /** Replaces values in the answer by their path, as in {"entry.*.title": 1917}; "*" stands for every member. */
  set?: Record<string, unknown>;
  /** Seconds for which the service wants no further request. */
  retryAfter?: number;
  /** The number of affected answers; all without it. */
  times?: number;
  /** The affected origin; all without it. */
  origin?: string;
}

/** Another origin of the same service, for faults that must not affect other clients. */
export const ownAddress = (url: string, name: string) =>
  url.replace("127.0.0.1", `${name}.localhost`);

export const isFault = (value: unknown): value is Fault =>
  typeof value === "object" &&
  value !== null &&
  "path" in value &&
  typeof value.path === "string" &&
  (!("delay" in value) || typeof value.delay === "number") &&
  (!("retryAfter" in value) || typeof value.retryAfter === "number") &&
  (!("times" in value) || typeof value.times === "number") &&
  (!("origin" in value) || typeof value.origin === "string") &&
  (!("set" in value) || isRecord(value.set)) &&
  (!("answer" in value) ||
    (typeof value.answer === "string" && Object.hasOwn(FAULTS, value.answer)));

export function spoil(fault: Fault, ordinary: Answer, request: ReceivedRequest): Answer {
  const { answer, set, retryAfter } = fault;
  const spoilt = { ...(answer ? FAULTS[answer](ordinary, request) : ordinary), retryAfter };
  return set ? content((values) => withValues(values, set))(spoilt, request) : spoilt;
}

/** Returns a copy with other values at these paths. */
export const withValues = (content: unknown, values: Record<string, unknown>): unknown =>
  Object.entries(values).reduce(
    (copy, [path, value]) => replaceAt(copy, path.split("."), value),
    content,
  );

function replaceAt(content: unknown, [name, ...rest]: string[], value: unknown): unknown {
  if (name === undefined) return value;
  const members = Object.entries(Object(content)).map(([key, member]) => [
    key,
    name === "*" ? replaceAt(member, rest, value) : member,
  ]);
  const copy = Object.fromEntries(members);
  if (name !== "*") copy[name] = replaceAt(copy[name], rest, value);
  return Array.isArray(content) ? Object.values(copy) : copy;
}
