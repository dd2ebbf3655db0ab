import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { inspect } from "node:util";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { consoleSink } from "./consoleSink";
import { addSink, removeSink, type Sink } from "./glintCore";
import { GlintLogLevel } from "./levels";
import { Logger } from "./logger";
import { createRemoteSink } from "./remoteSink";

interface Upload {
  url: string | undefined;
  lines: string[];
}

let server: Server;
let uploads: Upload[];
let status: number;
let address: string;

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  vi.spyOn(console, "error").mockImplementation(() => {});
  uploads = [];
  status = 200;
  server = createServer(async (request, response) => {
    const body = (await request.toArray()).join("");
    uploads.push({ url: request.url, lines: body.split("\n") });
    response.writeHead(status).end();
  });
  await new Promise<void>((resolve) => server.listen(0, resolve));
  address = `http://localhost:${(server.address() as AddressInfo).port}/logs`;
});

afterEach(() => {
  server.close();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const createSink = () => createRemoteSink({ address, token: "upload" });
const { info, warning, error } = GlintLogLevel;
const messages = ({ lines }: Upload) => lines.map((line) => JSON.parse(line).message);
const tick = () => vi.advanceTimersByTime(60_000);

test("no secret leaves through any sink", async () => {
  const shown = vi.spyOn(console, "info").mockImplementation(() => {});
  const plain = vi.fn<Sink>();
  addSink("plain", plain);
  addSink("console", consoleSink);
  addSink("remote", createSink());

  new Logger("plugin", "login").addContext({ access_token: "s3cret" }).info({
    message: "GET https://host/feed?ctx=s3cret",
    data: {
      headers: { Authorization: "Bearer s3cret" },
      body: "password=s3cret",
      answer: '{"user_id":"s3cret"}',
    },
  });
  tick();
  await vi.waitFor(() => expect(uploads).toHaveLength(1));
  for (const name of ["plain", "console", "remote"]) removeSink(name);

  for (const told of [plain.mock.calls, shown.mock.calls, uploads]) {
    expect(inspect(told, { depth: null })).toContain("https://host/feed");
    expect(inspect(told, { depth: null })).not.toContain("s3cret");
  }
});

test("frequent records stay on the device", async () => {
  addSink("remote", createSink());
  const logger = new Logger("plugin", "feeds");
  logger.info({ message: "loading", localOnly: true });
  logger.info("loaded");
  tick();
  await vi.waitFor(() => expect(uploads.map(messages)).toEqual([["loaded"]]));
  removeSink("remote");
});

test("uploads the collected records, with one request for each level", async () => {
  const sink = createSink();
  for (const [level, message] of [
    [error, "a"],
    [info, "b"],
    [error, "c"],
    [warning, "d"],
  ] as const) {
    await sink({ level, event: { message } });
  }
  tick();
  await vi.waitFor(() => expect(uploads).toHaveLength(3));
  expect(uploads.map(({ url }) => url)).toEqual([
    "/logs?token=upload&type=error",
    "/logs?token=upload&type=info",
    "/logs?token=upload&type=warn",
  ]);
  expect(uploads.map(messages)).toEqual([["a", "c"], ["b"], ["d"]]);
});

test("keeps what could not be uploaded, and loses nothing that came meanwhile", async () => {
  const sink = createSink();
  status = 500;
  await sink({ level: info, event: { message: "a" } });
  tick();
  await vi.waitFor(() => expect(console.error).toHaveBeenCalledOnce());
  expect(inspect(vi.mocked(console.error).mock.calls, { depth: null })).not.toContain("upload&");

  status = 200;
  tick();
  await sink({ level: info, event: { message: "b" } });
  await vi.waitFor(() => expect(uploads).toHaveLength(2));
  await vi.waitFor(() => {
    tick();
    expect(uploads.map(messages)).toEqual([["a"], ["a"], ["b"]]);
  });
});

test("uploads early once more than 100 records wait, but a server that refuses them is left alone until the next tick", async () => {
  const sink = createSink();
  const collect = async (count: number) => {
    for (let index = 0; index < count; index += 1) await sink({ level: info, event: { index } });
  };
  const sizes = () => uploads.map(({ lines }) => lines.length);
  await collect(101);
  expect(sizes()).toEqual([]);
  await collect(1);
  expect(sizes()).toEqual([101]);

  status = 500;
  await collect(150);
  expect(sizes()).toEqual([101, 101]);
  status = 200;
  tick();
  await vi.waitFor(() => expect(sizes()).toEqual([101, 101, 151]));
});

test("a sink that is added again uploads by the clock as before", async () => {
  const sink = createSink();
  addSink("remote", sink);
  removeSink("remote");
  tick();
  addSink("remote", sink);
  new Logger("plugin", "feeds").info("loaded");
  tick();
  await vi.waitFor(() => expect(uploads.map(messages)).toEqual([["loaded"]]));
  removeSink("remote");
});

test("a sink gets only what is important enough for it", () => {
  const important = vi.fn<Sink>();
  addSink("important", important, warning);
  const logger = new Logger("plugin", "login");
  logger.info("a detail");
  logger.error("a failure");
  removeSink("important");
  expect(important.mock.calls.map(([{ event }]) => event.message)).toEqual(["a failure"]);
});
