/*
 * Runs the older engine from the adapter down to the providers, and checks error reporting, the
 * atom parser and Base64 beside it. Most tests build a client from their own providers and look at
 * what its promise gives. The host is shared by the module, and the test for error reports
 * replaces it with one that has settings.
 */
import { startDemoService } from "@sunvale/demo/service";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, expect, test, vi } from "vitest";
import { atob, btoa } from "../../values/base64";
import { getPipesAsPromise, OrvoPipesAdapter } from "./adapter";
import { parseAtomFeed } from "./atomFeed";
import { bootstrapOrvoPipes } from "./engine";
import generalProvider, { formatAtomFeed } from "./generalProvider";
import type { ProviderBridge } from "./providerBridge";

installHost(createMemoryHost({ os: "android", isTV: true }));
// Runs after a failed test too, so fake timers cannot leak into the next one.
afterEach(() => vi.useRealTimers());

function createClient(...providers: unknown[]) {
  const adapter = new OrvoPipesAdapter({ bootstrapper: bootstrapOrvoPipes });
  // Has to come before the first request, because the adapter throws without an engine.
  adapter.bootstrap(providers);
  return getPipesAsPromise(adapter);
}

test("a feed's scheme names the provider, which is asked with the address's query", async () => {
  const handler = vi.fn(
    ({ sendResponse }) =>
      (query: object) =>
        sendResponse({ id: "own", query }),
  );
  const client = createClient({ name: "own-provider", handler });
  expect(
    await client.get("own-provider://fetchData?type=feed&url=https%3A%2F%2Fa.example"),
  ).toEqual({
    code: 200,
    response: { id: "own", query: { type: "feed", url: "https://a.example" } },
  });
  // The whole scheme has to match, so sharing the beginning of the built-in reader's name is not
  // enough.
  await expect(client.get("kestova-other://fetchData")).rejects.toMatchObject({
    message: "No provider is named kestova-other",
  });
  // Used directly, the adapter throws at once; only the wrapper turns this into a rejection.
  expect(() =>
    new OrvoPipesAdapter({ bootstrapper: bootstrapOrvoPipes }).get("a://b", vi.fn()),
  ).toThrow("not bootstrapped");
});

test("the general provider reads JSON feeds, and refuses a service that is out of order", async () => {
  const service = await startDemoService({ port: 0 });
  const client = createClient(generalProvider);
  const url = `${service.url}/catalogue/episodes`;
  const get = () =>
    client.get(`general-provider://fetchData?type=FEED_JSON&url=${encodeURIComponent(url)}`);
  expect(await get()).toMatchObject({ response: { id: "episodes" } });
  for (const answer of ["error", "html"] as const) {
    service.faults.push({ path: "/catalogue/", answer });
    await expect(get()).rejects.toMatchObject({ message: "could not fetch json", url });
  }
  // This message comes from getPipesAsPromise, which puts its own error in place of a null
  // response.
  service.faults.push({ path: "/catalogue/", answer: "null" });
  await expect(get()).rejects.toMatchObject({ message: "The provider answers with nothing" });
  await service.close();
});

test("a provider that never answers has failed after 30 seconds", async () => {
  // Time has to be faked before the request, or the router would set a real timer.
  vi.useFakeTimers();
  // The provider takes the query and does nothing, so only the timeout can answer.
  const client = createClient({ name: "silent", handler: () => () => {} });
  // The expectation is attached before time moves on. Otherwise the promise would reject while
  // nobody handles it.
  const answer = expect(client.get("silent://fetchData")).rejects.toMatchObject({
    message: "The provider silent does not answer",
  });
  await vi.advanceTimersByTimeAsync(30_000);
  await answer;
});

test("errors that nobody caught are reported once each, up to a limit, and without secrets", async () => {
  // The setting is only accepted with a key of exactly 32 hexadecimal digits.
  const key = "0123456789abcdef0123456789abcdef";
  const settings = { errorReportingDsn: `https://${key}@errors.example/7` };
  const host = createMemoryHost({ os: "android", isTV: true, settings });
  // Reporting starts once for each host object, so a new host gets a listener of its own.
  installHost(host);
  const send = vi.spyOn(globalThis, "fetch").mockImplementation(async () => new Response("{}"));
  const client = createClient({
    name: "own",
    handler: (bridge: ProviderBridge) => () => bridge.sendResponse({}),
  });
  await client.get("own://first");
  // The second request would add a second listener if reportErrors did not remember the host, and
  // the error below would then be sent twice.
  await client.get("own://second");
  const error = new TypeError("No feed at https://a.example?token=s3cret");
  // The same error object has the same stack, by which reports are told apart, so 60 occurrences
  // make one report.
  for (let frame = 0; frame < 60; frame++) host.failUncaught(error);

  // The empty default lets the expectation below fail with a clear message if nothing was sent.
  // Nothing is awaited since the error, so the request has to go out while the host tells its
  // listeners.
  const [[address, request] = []] = send.mock.calls;
  expect(address).toBe(`https://errors.example/api/7/store/?sentry_version=7&sentry_key=${key}`);
  expect(JSON.parse(String(request?.body))).toMatchObject({
    release: "dev",
    exception: { values: [{ type: "TypeError", value: "No feed at https://a.example?token=***" }] },
  });
  expect(request?.body).not.toContain("s3cret");
  expect(send).toHaveBeenCalledOnce();
  // Plain strings have no stack and are told apart by their message, so these are 60 different
  // errors.
  for (let id = 0; id < 60; id++) host.failUncaught(`No entry ${id}`);
  // The TypeError used the first of the 20 reports, which leaves 19 for these strings.
  expect(send).toHaveBeenCalledTimes(20);
  send.mockRestore();
});

test("an atom document becomes a feed whose pictures have keys", () => {
  // The summary is escaped twice, as HTML inside XML. The show number is above the largest integer
  // that a JavaScript number holds exactly, 9007199254740991, so it has to stay text, as does
  // "1.10", which would lose its zero.
  const xml = `<feed xmlns="http://www.w3.org/2005/Atom" xmlns:media="https://a.example/media">
    <id>films</id><title>Films &amp; more, it&#39;s all here</title><link rel="next" href="https://a.example/2"/>
    <entry><summary type="html">It&amp;#39;s &lt;b&gt;late&lt;/b&gt;:&lt;br/&gt;1 &amp;lt; 2&lt;/p&gt;&lt;p&gt;Run!</summary><id>007</id><title>One</title><type>video</type>
      <link rel="self" href="https://a.example/1"/><content type="video/hls" src="https://a.example/1.m3u8"/>
      <media:group type="image"><media:item scale="large">https://a.example/1.jpg</media:item></media:group>
      <extensions><free>true</free><number>1.10</number><show>9007199254740993</show></extensions>
    </entry></feed>`;
  // The parser leaves out an item's type and key; formatAtomFeed adds them, here from the group's
  // type "image" and the scale "large".
  expect(formatAtomFeed(parseAtomFeed(xml))).toEqual({
    id: "films",
    title: "Films & more, it's all here",
    next: "https://a.example/2",
    entry: [
      {
        id: "007",
        title: "One",
        summary: "It's late: 1 < 2 Run!",
        type: { value: "video" },
        link: { href: "https://a.example/1", rel: "self" },
        content: { src: "https://a.example/1.m3u8", type: "video/hls" },
        media_group: [
          {
            type: "image",
            media_item: [
              { scale: "large", src: "https://a.example/1.jpg", type: "image", key: "image-large" },
            ],
          },
        ],
        extensions: { free: true, number: "1.10", show: "9007199254740993" },
      },
    ],
  });
});

test("texts of single bytes survive Base64, others are refused", () => {
  // Lengths from zero to three cover each kind of Base64 padding, and the last text contains both
  // ends of the byte range, 0 and 255.
  for (const text of ["", "a", "ab", "abc", "\u00ff\u0000é?"]) {
    expect(btoa(text)).toBe(Buffer.from(text, "latin1").toString("base64"));
    expect(atob(btoa(text))).toBe(text);
  }
  expect(() => btoa("€")).toThrow("contains characters outside of the Latin1 range");
  // One Base64 character carries six bits, too few for a byte.
  expect(() => atob("a")).toThrow("is not correctly encoded");
});
