import { createServer, type IncomingMessage, type ServerResponse } from "node:http";
import { setTimeout as wait } from "node:timers/promises";
import { type Answer, json, notFound, send, sendPreflight } from "./answer";
import { configurationFile } from "./configuration";
import { type Fault, isFault, isUnheard, spoil } from "./faults";
import { feed } from "./feeds/feeds";
import { file } from "./files";
import { type Viewers, viewerLists } from "./lists";
import { channelFile, recordingFile } from "./live";
import { webPage } from "./pages/pages";
import { type ReceivedRequest, receive } from "./requests";
import { createSignIns, type SignIns, signInAnswer } from "./signIn/server";
import { isUnsigned, signedStream } from "./streams";

export interface DemoService {
  /** Answers a request; false when its path is not the service's own. */
  handle(request: IncomingMessage, response: ServerResponse): boolean;
  /** The received requests, the oldest first. */
  readonly requests: ReceivedRequest[];
  /** The active faults. When two match a path, the later one applies. */
  readonly faults: Fault[];
  readonly signIns: SignIns;
}

const UNSIGNED = json({ error: "This address is not signed" }, 403);
const REMEMBERED = 1000;
/** An unsigned token, in the format that apps expect. */
const DEVICE_TOKEN = "eyJhbGciOiJub25lIn0.eyJkZXZpY2UiOiJkZW1vIn0.";

const FOLDERS =
  /^\/(orvo|assets\/fallback|catalogue|mpx|api\/app|tmp\/feeds|staff|streams|lists|pictures|media|web|service)\//;

/**
 * A content service for the app to talk to: its configuration, a catalogue with feeds, pictures and a video.
 * `signedOnly` has it refuse films whose address is not signed.
 */
export function createDemoService({ signedOnly = true } = {}): DemoService {
  const requests: ReceivedRequest[] = [];
  const faults: Fault[] = [];
  const viewers: Viewers = new Map();
  const signIns = createSignIns();

  async function answer(request: IncomingMessage, response: ServerResponse) {
    const received = await receive(request);
    if (received.path.startsWith("/service/")) {
      return send(response, control(received, { requests, faults }));
    }
    requests.push(received);
    if (requests.length > REMEMBERED) requests.shift();
    if (signedOnly && isUnsigned(received)) return send(response, UNSIGNED);
    const fault = takeFault(faults, received);
    if (fault?.answer === "silent") return;
    if (fault?.answer === "cut") return response.destroy();
    const found = fault && isUnheard(fault) ? undefined : await find(received, viewers, signIns);
    const ordinary = found ?? notFound(received.path);
    if (fault?.delay) await wait(fault.delay);
    send(response, fault ? spoil(fault, ordinary, received) : ordinary);
  }

  return {
    requests,
    faults,
    signIns,
    handle(request, response) {
      if (!FOLDERS.test(request.url ?? "")) return false;
      if (request.method === "OPTIONS") {
        sendPreflight(response, request.headers["access-control-request-headers"]);
        return true;
      }
      answer(request, response).catch((error: unknown) => {
        console.error(error);
        send(response, json({ error: String(error) }, 500));
      });
      return true;
    },
  };
}

function takeFault(faults: Fault[], wanted: ReceivedRequest): Fault | undefined {
  const fault = faults.findLast(
    ({ path, times, origin = wanted.origin }) =>
      wanted.path.startsWith(path) && times !== 0 && origin === wanted.origin,
  );
  if (fault?.times) fault.times--;
  return fault;
}

async function find(
  request: ReceivedRequest,
  viewers: Viewers,
  signIns: SignIns,
): Promise<Answer | undefined> {
  if (request.path === "/api/app/device-information") return json({ jwt: DEVICE_TOKEN });
  const answer = signInAnswer(request, signIns);
  if (answer) return answer;
  const [, folder, name = ""] = /^\/(\w+)\/(.*)$/.exec(request.path) ?? [];
  if (folder === "assets") return file("pictures", "app/placeholder.png");
  if (name.startsWith("live/")) return channelFile(name.slice("live/".length));
  if (name.startsWith("recording/")) return recordingFile(name.slice("recording/".length));
  if (folder === "pictures" || folder === "media") return file(folder, name);
  return (
    webPage(request) ??
    (await configurationFile(request.origin, request.path)) ??
    signedStream(request) ??
    viewerLists(request, viewers, signIns) ??
    feed(request)
  );
}

/**
 * For tests and developers. GET /service/requests returns the app's requests, POST /service/faults {"path", "delay",
 * "answer", "set", "retryAfter", "times", "origin"} adds a fault, and DELETE clears either list; with ?origin= only the
 * faults for that origin.
 */
function control(
  { method, path, query, body }: ReceivedRequest,
  { requests, faults }: Pick<DemoService, "requests" | "faults">,
): Answer {
  const list = { "/service/requests": requests, "/service/faults": faults }[path];
  if (!list) return notFound(path);
  if (method === "DELETE") {
    const isForOthers = ({ origin }: Fault) =>
      query.origin !== undefined && origin !== query.origin;
    const kept = list === faults ? faults.filter(isForOthers) : [];
    list.length = 0;
    faults.push(...kept);
  }
  if (method === "POST") {
    if (!isFault(body)) return json({ error: "The service knows no such fault" }, 400);
    faults.push(body);
  }
  return json(list);
}

export interface RunningDemoService extends DemoService {
  url: string;
  close(): Promise<void>;
}

/** Starts the service on its own port; with 0 the system chooses one. Its films also play without a signature. */
export async function startDemoService({ port = 0 } = {}): Promise<RunningDemoService> {
  const service = createDemoService({ signedOnly: false });
  const server = createServer((request, response) => {
    if (!service.handle(request, response)) send(response, notFound(request.url ?? ""));
  });
  // Clients close idle connections themselves. A busy machine would cut one that just gets its next request.
  server.keepAliveTimeout = 0;
  await new Promise<void>((resolve, reject) => {
    server.once("error", reject);
    server.listen(port, "127.0.0.1", resolve);
  });
  const address = server.address();
  if (!address || typeof address === "string") throw new Error("The demo service has no port");
  return {
    ...service,
    url: `http://127.0.0.1:${address.port}`,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}
