import type { PipesContextKey, PipesEndpoint } from "@sunvale/config/formats";
import { startDemoService } from "@sunvale/demo/service";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, expect, test } from "vitest";
import { createOrvoStore } from "../createStore";
import { addSink, removeSink } from "../logging/glintCore";
import { ContextKeysManager } from "../storage/contextKeysManager";
import { merge } from "../store/appData";
import { loadAppContextData } from "../store/configuration";
import { GeneralContextResolver } from "./contextResolver";
import { RequestBuilder } from "./requestBuilder";

const service = await startDemoService({ port: 0 });
const ECHO = `${service.url}/catalogue/echo`;
const TOKEN = "kiteframe-login-flow.access_token";

const logged: unknown[] = [];

beforeEach(() => {
  installHost(createMemoryHost({ os: "android", isTV: true, language: "he" }));
  service.requests.length = 0;
  logged.length = 0;
  addSink("test", ({ level, event }) => logged.push([level, event.message]));
});
afterEach(() => removeSink("test"));

function ask(contextKeys: PipesContextKey[], endpoint: Partial<PipesEndpoint> = {}) {
  const store = createOrvoStore();
  store.dispatch(merge({ version_name: "7.1.3" }));
  loadAppContextData(store.dispatch, {
    pipesEndpoints: {
      endpoints: { [ECHO]: { method: "get", context_obj: contextKeys, ...endpoint } },
    },
  });
  return new RequestBuilder().setUrl(ECHO);
}

test("a request carries what its endpoint wants to know, each value in its place", async () => {
  const keys = ContextKeysManager.instance;
  await keys.setKey({ key: TOKEN, value: "tökén" });
  await keys.setKey({ key: "platform", value: "stored" });
  const resolver = GeneralContextResolver.getInstance();
  resolver.addResolver("continue-watching", { resolve: (key) => (key === "ids" ? "a,b" : null) });

  const result = await ask([
    { key: TOKEN, mapper: "mpx_token", type: "ctx" },
    { key: "platform", mapper: "", type: "ctx" },
    { key: "appVersion", mapper: null, type: "ctx" },
    { key: "languageCode", mapper: "language", type: "query" },
    { key: "nobody.knows", mapper: "language", type: "query" },
    { key: "continue-watching.ids", mapper: "ids", type: "query" },
    { key: "continue-watching.other", type: "query" },
    { key: "isDebug", mapper: "X-Debug", type: "header" },
    { key: "isDebug", mapper: '"X-Quoted"', type: "header" },
  ])
    .addHeaders({ "x-debug": "overridden", "X-Own": 1 })
    .addQueryParams({ page: 2 })
    .call();

  expect(result).toMatchObject({ code: 200, response: { id: "echo" } });
  const [request] = service.requests;
  expect(request?.context).toEqual({ mpx_token: "tökén", platform: "stored", appVersion: "7.1.3" });
  expect(request?.query).toMatchObject({ language: "he", ids: "a,b", page: "2" });
  expect(request?.query).not.toHaveProperty("continue-watching.other");
  expect(request?.headers).toMatchObject({
    "x-debug": "false",
    "x-own": "1",
    accept: "application/vnd+kestova.pipes+json",
  });
  resolver.removeResolver("continue-watching");
});

test("the address of a further page that repeats a value gets the current one in its place", async () => {
  const result = await ask([{ key: "languageCode", mapper: "language", type: "query" }])
    .setUrl(`${ECHO}?language=en&page=2`)
    .call();
  expect(result).toMatchObject({ request: { url: `${ECHO}?language=he&page=2` } });
});

test("a bearer token is sent if there is one, and a missing one is logged as an error only if it is required", async () => {
  const key = { key: TOKEN, type: "bearerHeader" } as const;
  await ask([{ ...key, required: true }]).call();
  await ask([key]).call();
  await ContextKeysManager.instance.setKey({ key: TOKEN, value: "secret" });
  await ask([key]).call();

  expect(service.requests.map(({ headers }) => headers.authorization)).toEqual([
    undefined,
    undefined,
    "Bearer secret",
  ]);
  const missing = logged.filter((line) => String(line).includes("Missing context values"));
  expect(missing).toEqual([
    [4, `Missing context values for url: ${ECHO} required: ${TOKEN}, optional: `],
    [1, `Missing context values for url: ${ECHO} optional: ${TOKEN}`],
  ]);
});

test("a viewer who is stored as a record is named in each part of a request", async () => {
  await ContextKeysManager.instance.setKey({ key: "login.user", value: { id: 7, name: "דנה" } });
  await ask(
    [
      { key: "login.user", mapper: "X-User", type: "header" },
      { key: "login.user", type: "bearerHeader" },
      { key: "login.user", mapper: "user", type: "query" },
      { key: "login.user", mapper: "user", type: "bodyParam" },
    ],
    { method: "post", mime_type: "multipart/form-data" },
  )
    .setMethod("post")
    .addBodyParams({ absent: undefined })
    .call();
  const [request] = service.requests;
  const user = '{"id":7,"name":"דנה"}';
  const inHeader = String.raw`{"id":7,"name":"\u05d3\u05e0\u05d4"}`;
  expect(request).toMatchObject({
    headers: { "x-user": inHeader, authorization: `Bearer ${inHeader}` },
    query: { user },
  });
  expect(String(request?.body).match(/name="[^"]+"\s+.+/g)).toEqual([`name="user"\r\n\r\n${user}`]);
});

test.each([
  ["application/json", { id: 5, languageCode: "he", deep: { a: [1] } }],
  ["application/x-www-form-urlencoded", { id: "5", languageCode: "he", deep: '{"a":[1]}' }],
])("a body is sent as %s", async (mime_type, body) => {
  await ask([{ key: "languageCode", type: "bodyParam" }], { method: "post", mime_type })
    .setMethod("POST")
    .addBodyParams({ id: 5, deep: { a: [1] } })
    .call();
  expect(service.requests[0]).toMatchObject({ method: "POST", body });
  expect(service.requests[0]?.headers["content-type"]).toContain(mime_type);
});

test("a request with a method that the client does not offer fails, and nothing else is sent for it", async () => {
  const failed = await ask([]).setMethod("DELETE").call();
  expect(failed).toMatchObject({ response: null, code: 405, error: expect.any(Error) });
  expect(service.requests).toEqual([]);
});

test("an address without an endpoint is asked without secrets, or not at all", async () => {
  const builder = ask([{ key: "languageCode", type: "query" }]);
  const url = `${service.url}/mpx/entertainment/echo`;
  expect(await builder.build(url)).toEqual({});
  await expect(builder.build(url, true)).rejects.toMatchObject({
    code: 403,
    message: "Provided url is missing in the endpoints list",
  });
  await builder.setUrl(url).call();
  expect(service.requests[0]).toMatchObject({ query: {}, path: "/mpx/entertainment/echo" });
});

test("an address with placeholders needs the contexts that its mapping names", async () => {
  const template = `${service.url}/catalogue/titles/{{id}}`;
  const mapping = { id: { source: "entry", property: "id" } };
  const builder = new RequestBuilder({ endpoints: {} });
  for (const attempt of [undefined, mapping]) {
    expect(builder.setUrl(template, attempt).url).toBeUndefined();
  }
  expect(await builder.call()).toBeNull();
  expect(await RequestBuilder.get(undefined)).toBeNull();
  const missing =
    "You are trying to perform a request without a url, please provide one calling setUrl method";
  expect(logged).toEqual([
    [4, "You are trying to set a dynamic url without an providing the mapping"],
    [4, "You are trying to set a dynamic url without an providing the entry context"],
    [4, missing],
    [4, missing],
  ]);
  builder.setEntryContext({ id: "a b" }).setUrl(template, mapping);
  expect(builder.url).toBe(`${service.url}/catalogue/titles/a%20b`);
});

test("a failed call has the server's answer, or a code if there was none", async () => {
  service.faults.push({ path: "/catalogue/", answer: "error" });
  const failed = await ask([]).call();
  expect(failed).toMatchObject({
    response: null,
    code: undefined,
    error: { response: { status: 500, data: { error: expect.any(String) } } },
  });
  service.faults.length = 0;
  const unreachable = await new RequestBuilder({ endpoints: {} })
    .setUrl("http://127.0.0.1:1")
    .call();
  expect(unreachable).toMatchObject({ response: null, code: "ERR_NETWORK" });
});
