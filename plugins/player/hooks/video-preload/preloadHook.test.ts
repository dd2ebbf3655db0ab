/*
 * Runs the hook against a demo service that is started once and shared by the tests. Before each
 * test the host and store are new, and the recorded requests, planned faults and log are empty. A
 * test plans faults or replaces `fetch`, runs the hook, and then compares the outcome and often
 * the paths that were asked for, in order. `play` serves tests that expect an entry; those that
 * expect a failure call `performPreload` themselves.
 */
import { configurationFiles } from "@sunvale/config/service/service";
import { startDemoService } from "@sunvale/demo/service";
import { createOrvoStore } from "@sunvale/foundation/createStore";
import { addSink, removeSink } from "@sunvale/foundation/logging/glintCore";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { withoutPlaybackValues } from "@sunvale/foundation/pipes/playbackValues";
import { registerTokenRenewal } from "@sunvale/foundation/pipes/tokenRenewal";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { to64 } from "@sunvale/foundation/values/base64";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import type { PreloadConfiguration } from "./entrySource";
import { performPreload, skipHook } from "./preloadHook";

/**
 * Started while the module loads, not in `beforeAll`, since `SHIPPED` and the rows of `test.each`
 * need its address before any test runs.
 */
const service = await startDemoService();
const FILM = "morning-shift";
const ENTRY = `/catalogue/entries/${FILM}`;
const SIGNER = `/streams/${FILM}`;

const screens = configurationFiles(service.url).layout.screens ?? [];
/** The settings of the shipped screens before and after the sign-in, combined. */
const SHIPPED: PreloadConfiguration = Object.assign(
  {},
  ...screens.filter(({ type }) => type === "kf_video_preload").map(({ data }) => data),
);

const logged: unknown[] = [];

beforeEach(() => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  createOrvoStore();
  // Emptied in place, so that whoever holds these arrays goes on using the same ones.
  service.requests.length = 0;
  service.faults.length = 0;
  logged.length = 0;
  // Keeps both text and data of each event, so that a signed address can be found in either.
  addSink("test", ({ event }) => logged.push(event.message, event.data));
});
afterEach(() => {
  vi.unstubAllGlobals();
  removeSink("test");
});
afterAll(() => service.close());

const asked = () => service.requests.map(({ path }) => path);

/**
 * The title, year and images are outdated on purpose: a test can tell by them whether a value was
 * fetched or kept.
 */
const OLD: FeedEntry = {
  id: FILM,
  title: "An old title",
  content: { src: "https://films.example/old.m3u8", type: "video/hls" },
  media_group: [{ type: "image", media_item: [] }],
  extensions: { genre: "crime", year: 1900 },
};

/**
 * Throws the failure's message, so that an unexpected failure shows its reason instead of a
 * missing entry.
 */
async function play(entry: FeedEntry, config: PreloadConfiguration) {
  const outcome = await performPreload(entry, config);
  if ("failure" in outcome) throw new Error(outcome.failure.message);
  return outcome.entry;
}

test("an entry is fetched anew and its stream signed, with one request each", async () => {
  const entry = await play({ ...OLD, hideLoadingVideoPreloadHook: true }, SHIPPED);
  expect(asked()).toEqual([ENTRY, SIGNER]);
  expect(entry).toMatchObject({
    title: "Morning Shift",
    content: { src: expect.stringContaining("signature="), type: "video/hls" },
    extensions: { genre: "crime", free: true },
  });
  // The pattern allows no question mark, so the signature has to go together with the playback
  // values.
  expect(withoutPlaybackValues(entry).content?.src).toMatch(/^[^?]+\.m3u8$/);
  expect(entry.extensions?.year).not.toBe(1900);
  expect(entry.media_group).not.toEqual(OLD.media_group);
  expect(entry).not.toHaveProperty("hideLoadingVideoPreloadHook");
  expect(JSON.stringify(logged)).not.toContain("signature=");
});

test("a film keeps its id if the answer about it holds none", async () => {
  // `preload` then fills in the id of the entry it was asked for.
  service.faults.push({ path: ENTRY, set: { "entry.0.id": undefined } });
  expect(await play(OLD, SHIPPED)).toMatchObject({ id: FILM, title: "Morning Shift" });
});

// Each row holds a name, the configuration, members laid over `OLD`, and the expected requests. In
// the fourth, `preload` turns signing on because the entry names a signer, despite the `false`. In
// the last, `/streams/other` is not asked, since a configured source goes before the extension.
test.each<[string, PreloadConfiguration, object, string[]]>([
  ["nothing is switched on", {}, {}, []],
  ["the entry has no address", { enable_fetch_entry: true, enable_entry_source: "false" }, {}, []],
  [
    "the entry's own address is used",
    { enable_fetch_entry: true, enable_entry_source: "false" },
    { link: { href: `${service.url}${ENTRY}` } },
    [ENTRY],
  ],
  [
    "the entry names its signer",
    { enable_signer_api: false },
    { extensions: { signer_api: `${service.url}${SIGNER}` } },
    [SIGNER],
  ],
  [
    "the configured signer goes first",
    { signer_source: SHIPPED.signer_source },
    { extensions: { signer_api: `${service.url}/streams/other` } },
    [SIGNER],
  ],
])("the film plays when %s", async (_, config, members, requests) => {
  await play({ ...OLD, ...members }, config);
  expect(asked()).toEqual(requests);
});

// For "refused" the entry has no `getLoginProtocol`, so the renewal gives false and signing is
// tried once more as a guest, which is refused too.
test.each(["error", "{}", "html", "refused"] as const)(
  "a stream that cannot be signed is played as it is (%s)",
  async (answer) => {
    service.faults.push({ path: SIGNER, answer });
    const entry = await play(OLD, { ...SHIPPED, enable_fetch_entry: false });
    expect(entry).toEqual(OLD);
  },
);

/**
 * Only the middle part varies. `exp` counts seconds since 1970, so 1 has long passed and
 * 9_999_999_999 lies far ahead.
 */
const tokenUntil = (exp: number) => `e30.${to64(JSON.stringify({ exp }))}.c2ln`;
const saveToken = (token: string) =>
  localStorage.setItem("access_token", token, "kiteframe-login-flow");

// The number counts requests to the signer. A renewed token makes two: viewer, renewed. A failed
// renewal also makes two: viewer, guest. In the last row `refresh` succeeds but leaves the old
// token, which makes three: viewer, renewed, guest.
test.each([
  ["is renewed", 2, () => saveToken(tokenUntil(9_999_999_999))],
  ["cannot be renewed", 2, () => Promise.reject(new Error("no answer"))],
  ["counts as valid on the device", 3, async () => {}],
])(
  "a stream is signed although the viewer's token has ended: it %s",
  async (_, requests, renew) => {
    const { pipesEndpoints } = configurationFiles(service.url);
    loadAppContextData(createOrvoStore().dispatch, { pipesEndpoints });
    await saveToken(tokenUntil(1));
    const refresh = vi.fn(renew);
    const getLoginProtocol = async () => ({ refresh });
    const config = { ...SHIPPED, enable_fetch_entry: false };
    const entry = await play({ ...OLD, getLoginProtocol }, config);
    expect(entry.content?.src).toContain("signature=");
    expect(refresh).toHaveBeenCalledOnce();
    expect(asked()).toEqual(Array(requests).fill(SIGNER));
  },
);

// Refused once, the second fetch succeeds. Refused twice, the repeated run may not retry and
// returns the failure, so both rows end at two fetches and one renewal.
test.each([
  ["once", 1, { entry: { title: "Morning Shift" } }, 2],
  ["again", 2, { failure: { code: 403 } }, 2],
])("a refused viewer gets a fresh token, and is refused %s", async (_, times, outcome, fetches) => {
  service.faults.push({ path: ENTRY, answer: "refused", times });
  const refresh = vi.fn(async () => {});
  const getLoginProtocol = async () => ({ refresh });
  expect(await performPreload({ ...OLD, getLoginProtocol }, SHIPPED)).toMatchObject(outcome);
  expect(refresh).toHaveBeenCalledExactlyOnceWith({ forceRefresh: true });
  expect(asked().filter((path) => path === ENTRY)).toHaveLength(fetches);
});

test("before the sign-in a viewer whose token has ended gets the film's entry, too", async () => {
  const { pipesEndpoints } = configurationFiles(service.url);
  loadAppContextData(createOrvoStore().dispatch, { pipesEndpoints });
  await saveToken(tokenUntil(1));
  // This entry has no `getLoginProtocol`, so only the renewal registered here can replace the
  // token, by way of `withValidToken`.
  registerTokenRenewal(async () => {
    await saveToken(tokenUntil(9_999_999_999));
    return true;
  });
  const entry = { ...OLD, link: { href: `${service.url}/lists/begun` } };
  expect(await performPreload(entry, { enable_fetch_entry: true })).toMatchObject({ entry: OLD });
  // The registration outlives the test, so one that renews nothing takes its place.
  registerTokenRenewal(async () => false);
});

// The first two rows are refused but get no new token: one has no sign-in, the other's rejects.
// The third could renew, but 404 does not call for it.
test.each([
  ["refused", undefined, { code: 403 }],
  ["refused", async () => Promise.reject(new Error("signed out")), { code: 403 }],
  ["missing", async () => ({ refresh: async () => {} }), { code: 404 }],
] as const)(
  "an entry that cannot be had is not asked for twice (%s)",
  async (answer, getLoginProtocol, failure) => {
    service.faults.push({ path: ENTRY, answer });
    const outcome = await performPreload({ ...OLD, getLoginProtocol }, SHIPPED);
    expect(outcome).toMatchObject({ failure });
    expect(asked()).toEqual([ENTRY]);
  },
);

test("the message of a refusal comes from the service, and a time-out is no refusal", async () => {
  const config = { enable_fetch_entry: true };
  const entry = { ...OLD, link: { href: "https://feeds.example/film" } };
  // Each value has a rival that must lose: `statusCode` goes before the status 400, and
  // `statusText` before `message`.
  const body = { statusCode: "451", statusText: "Not in your country", message: "no" };
  vi.stubGlobal("fetch", async () => Response.json(body, { status: 400 }));
  expect(await performPreload(entry, config)).toMatchObject({
    failure: { code: "451", message: "Not in your country" },
  });
  vi.stubGlobal("fetch", async () => Promise.reject(new Error("no network")));
  expect(await performPreload(entry, config)).toMatchObject({
    failure: { code: "ERR_NETWORK", message: "no network" },
  });
});

test("a resume position without a time counts as new, and no feed reaches beyond its data", async () => {
  // Written as text because `JSON.parse` makes `__proto__` an ordinary member, while an object
  // literal would set the prototype instead.
  const text =
    '{"entry": [{"__proto__": {"hacked": 1}, "extensions": {"resumeTime": 120, "constructor": {"prototype": {"hacked": 1}}}}]}';
  vi.stubGlobal("fetch", async () => new Response(text));
  const before = Date.now();
  const entry = await play(
    { ...OLD, link: { href: "https://feeds.example/film" } },
    { enable_fetch_entry: true },
  );
  expect(entry.extensions).toMatchObject({ genre: "crime", resumeTime: 120 });
  expect(entry.extensions?.resumeLastUpdate).toBeGreaterThanOrEqual(before);
  // Looks at the entry first, then at a new object, which would show a changed `Object.prototype`.
  expect(entry.hacked ?? Reflect.get({}, "hacked")).toBeUndefined();
});

// Spaces are dropped, and an own key counts even if its value is false. Names must match whole, so
// "live" does not find `lively`, and the inherited `toString` does not count. An empty text ends
// early, and the number 7 is logged as an error; both give false.
test.each([
  [" free , live ", { live: false }, true],
  ["free,live", { lively: true }, false],
  ["toString", {}, false],
  ["", { "": true }, false],
  [7, { 7: true }, false],
])("the extensions %j spare an entry with %j the hook: %s", (names, extensions, skipped) => {
  expect(skipHook(names, { extensions })).toBe(skipped);
});
