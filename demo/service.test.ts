/*
 * Tests the demo service over HTTP, on one instance that all tests share and that listens on a
 * port chosen by the system. The first tests walk through the configuration as an app would, from
 * layouts to feeds to pictures, and check that nothing refers to something absent. The later ones
 * cover paging, the live playlist, recorded requests and faults. The playlist test calls
 * channelFile directly, because it has to set the clock itself. Faults are shared state, so they
 * are cleared after each test.
 */
import { type DeviceKind, runtimeConfigurationUrls } from "@sunvale/config/service/addresses";
import { SIGNER_PATH } from "@sunvale/config/service/feeds";
import { SECTION_NAMES, type Section, screenId } from "@sunvale/config/service/sections";
import { LANGUAGES } from "@sunvale/config/service/texts";
import { afterAll, afterEach, beforeAll, expect, test } from "vitest";
import type { FaultName } from "./faults";
import { channelFile } from "./live";
import { type RunningDemoService, startDemoService } from "./service";

type Values = Record<string, unknown>;

/**
 * Set only in beforeAll, so code that runs while the tests are being collected, such as the tables
 * of test.each, can't use it.
 */
let service: RunningDemoService;

beforeAll(async () => {
  service = await startDemoService();
});
afterEach(() => {
  // Empties the very array that the service reads, since startDemoService passes on the same one.
  // A fault left behind would spoil the tests that follow.
  service.faults.length = 0;
});
afterAll(() => service.close());

/**
 * Takes a full address or a path on the service, and insists on status 200 with a JSON body. Tests
 * that expect another status call fetch themselves. The address is given to expect so that a
 * failure names it.
 */
async function get(address: string): Promise<Values> {
  const response = await fetch(address.startsWith("http") ? address : service.url + address);
  expect(response.status, address).toBe(200);
  return await response.json();
}

async function configuration(device: DeviceKind) {
  const urls = runtimeConfigurationUrls(service.url, device);
  return {
    layout: await get(urls.layout_url),
    cellStyles: await get(urls.cell_styles_url),
    endpoints: await get(urls.pipes_endpoints_url),
    others: [await get(urls.plugin_configurations_url), await get(urls.remote_configurations_url)],
  };
}

/** All texts within a value, each with its key. */
function* textsIn(value: unknown, name = ""): Generator<[name: string, text: string]> {
  if (typeof value === "string") yield [name, value];
  else if (typeof value === "object" && value !== null) {
    // Only the innermost key is passed down: {menu: [{id: "a"}]} yields ["id", "a"], and a text
    // directly in a list has its index as its name. Numbers, booleans and null yield nothing.
    for (const [key, member] of Object.entries(value)) yield* textsIn(member, key);
  }
}

/**
 * Finds texts by key at any depth and keeps duplicates, which the check for unique ids relies on.
 */
const named = (value: unknown, ...names: string[]) =>
  [...textsIn(value)].filter(([name]) => names.includes(name)).map(([, text]) => text);

const isSection = (name: string): name is Section => name in SECTION_NAMES;
/**
 * Leads from a screen's id back to its section, so that a failed test can show a readable name.
 */
const SECTIONS_BY_SCREEN = new Map(
  Object.keys(SECTION_NAMES)
    .filter(isSection)
    .map((name) => [screenId(name), name]),
);

const DEVICES: DeviceKind[] = ["tv", "mobile", "tablet"];

test.each(DEVICES)("whatever the configuration refers to is there: %s", async (device) => {
  const { layout, cellStyles, endpoints } = await configuration(device);
  const menus = named(layout.navigations, "id");
  // Object() turns a missing value into an empty object, where Object.values would throw on
  // undefined.
  const screens = Object.values<Values>(Object(layout.screens));
  // Each menu id that a screen mentions must belong to a menu of the layout; menus that no screen
  // uses are allowed.
  expect(menus).toEqual(
    expect.arrayContaining(
      named(
        screens.map(({ navigations }) => navigations),
        "id",
      ),
    ),
  );
  // The screens' own navigations are emptied first, because their ids repeat those of the menus
  // and would count as duplicates below.
  const ids = [
    ...menus,
    ...named(
      screens.map((screen) => ({ ...screen, navigations: [] })),
      "id",
    ),
  ];
  expect(new Set(ids).size).toBe(ids.length);
  const targets = named(layout, "target", "screen_id", "fallback", "button_1_custom_screen_id");
  // A target may be a menu, a screen or anything within a screen that has an id.
  const missing = targets.filter((target) => !ids.includes(target));
  expect(missing.map((target) => SECTIONS_BY_SCREEN.get(target) ?? target)).toEqual([]);
  const styles = named(layout, "cell_plugin_configuration_id");
  expect(styles.filter((style) => !(style in cellStyles))).toEqual([]);
  const sources = named(layout.screens, "source").filter((source) => source.startsWith("http"));
  const listed = Object.keys(Object(endpoints.endpoints));
  // The endpoints are keyed by the beginnings of addresses, so a source is covered when it starts
  // with one of the keys.
  expect(sources.filter((source) => !listed.some((key) => source.startsWith(key)))).toEqual([]);
});

/** Whether a screen's addresses are those of a sign-in server, which has no feeds. */
const signsIn = ({ id }: Values) => id === screenId("sign-in");

test.each(DEVICES)(
  "every feed answers, in each language, and every picture exists: %s",
  async (device) => {
    const { layout, cellStyles, others } = await configuration(device);
    const entry = {
      id: "the-lighthouse-shift",
      series: "the-lighthouse-shift",
      season: "1",
      collection: "worlds",
      query: "the",
    };
    // The later spreads override the example values: an address with "/genres/" gets "drama" as
    // its id instead of a title's. Spreading false adds nothing.
    const namesFor = (address: string) => ({
      ...entry,
      ...(address.includes("/genres/") && { id: "drama" }),
      ...(address.includes("/nothing") && { query: "no such title" }),
    });
    // Puts the example values in place of the names in double braces, so "/genres/{{id}}" becomes
    // "/genres/drama". Only the first occurrence of each name is replaced, and a name without a
    // value stays as it is.
    const fill = (address: string) =>
      Object.entries(namesFor(address)).reduce(
        (filled, [name, value]) => filled.replace(`{{${name}}}`, value),
        address,
      );
    const screens = Object.values<Values>(Object(layout.screens));
    const sources = named(
      screens.filter((screen) => !signsIn(screen)),
      "source",
    ).filter((source) => source.startsWith("http") && !source.includes(SIGNER_PATH));
    const pictures = new Set<string>();
    // Collects whatever ends like a picture, a video or a playlist, from the configuration as well
    // as from the feeds. The set has each file requested once, however many feeds show it.
    const note = (value: unknown) => {
      for (const [, text] of textsIn(value))
        if (/\.(webp|png|mp4|m3u8)$/.test(text)) pictures.add(text);
    };
    note([layout, cellStyles, others]);
    const noteFeed = async (source: string, languageCode: string) => {
      const begun = { "continue-watching.ids": entry.id };
      const ctx = Buffer.from(JSON.stringify({ languageCode, ...begun })).toString("base64");
      const address = new URL(source);
      // searchParams.set encodes the "+" that Base64 may contain, which would otherwise arrive as
      // a blank, and replaces a "ctx" that the address already has.
      address.searchParams.set("ctx", ctx);
      const feed = await get(address.href);
      expect(Object.values(Object(feed.entry)).length, source).toBeGreaterThan(0);
      note(feed);
    };
    // All at once: on a busy machine, each request that waits for the one before takes long.
    await Promise.all(
      [...new Set(sources.map(fill))].flatMap((source) =>
        LANGUAGES.map((language) => noteFeed(source, language)),
      ),
    );
    // Must wait until the feeds above are read, since they add to the set. A picture that exists
    // gives an empty list, so flat() leaves only the missing ones.
    const missing = await Promise.all(
      [...pictures].map(async (picture) =>
        (await fetch(new URL(picture, service.url))).ok ? [] : [picture],
      ),
    );
    // Without this, a search that found no pictures at all would pass as well.
    expect(pictures.size).toBeGreaterThan(200);
    expect(missing.flat()).toEqual([]);
  },
);

test("a long feed comes in pages, and each entry once", async () => {
  const ids: unknown[] = [];
  let next: unknown = "/catalogue/episodes";
  // The last page is the one whose next is not a string. With 50 entries on each page, ten pages
  // make up the 500.
  while (typeof next === "string") {
    const page = await get(next);
    expect(page.entry).toHaveLength(50);
    ids.push(...named(page.entry, "id"));
    next = page.next;
  }
  expect(new Set(ids).size).toBe(500);
});

test("a channel's playlist moves on with the clock, and each segment keeps its number", async () => {
  const parts = new Map<number, string>();
  // Twelve playlists, 7 seconds apart. Each lists more than 70 seconds, so neighbours overlap and
  // the same segment is seen several times.
  for (let now = 1_700_000_000; now < 1_700_000_080; now += 7) {
    const { body } = await channelFile("video.m3u8", now);
    const lines = body.toString().split("\n");
    const tagged = (tag: string) =>
      Number(lines.find((line) => line.startsWith(`#EXT-X-${tag}:`))?.split(":")[1]);
    // Counts the showings of the film. The address of a segment returns whenever the film starts
    // over, and only this number tells the two apart.
    let showing = tagged("DISCONTINUITY-SEQUENCE");
    let number = tagged("MEDIA-SEQUENCE");
    let listed = 0;
    for (const line of lines) {
      // Compares the whole line, because the DISCONTINUITY-SEQUENCE tag starts the same way and is
      // already counted in showing.
      if (line === "#EXT-X-DISCONTINUITY") showing++;
      if (line.startsWith("#EXTINF:")) listed += Number.parseFloat(line.slice(8));
      if (!line.startsWith("../film/")) continue;
      const part = `${showing} ${line}`;
      // A number met for the first time is compared with itself and passes; a known one must still
      // stand for the same segment of the same showing.
      expect(parts.get(number) ?? part).toBe(part);
      parts.set(number++, part);
    }
    expect(listed).toBeGreaterThan(70);
  }
  const numbers = [...parts.keys()];
  // The numbers have no gaps: 20 segments from 100 must end at 119. The next check makes sure that
  // no segment has two numbers.
  expect(Math.max(...numbers) - Math.min(...numbers)).toBe(parts.size - 1);
  expect(new Set(parts.values()).size).toBe(parts.size);
});

test("what a request carries is understood and remembered", async () => {
  // The accented letter and the sun survive only if the service decodes the Base64 as UTF-8.
  const context = { languageCode: "he", viewer: "Noé ☀" };
  const ctx = Buffer.from(JSON.stringify(context)).toString("base64");
  const echo = await get(`/catalogue/echo?ctx=${encodeURIComponent(ctx)}`);
  expect(echo.extensions).toMatchObject({ context });
  await fetch(`${service.url}/mpx/events`, {
    method: "POST",
    headers: { "content-type": "application/json", authorization: "Bearer 1" },
    body: '{"type":"video"}',
  });
  // The POST is still the last request, because the service answers paths under "/service/" before
  // it records anything.
  expect(Object.values(await get("/service/requests")).at(-1)).toMatchObject({
    method: "POST",
    path: "/mpx/events",
    headers: { authorization: "Bearer 1" },
    body: { type: "video" },
  });
});

test("browsers may ask from any page, and nobody reaches other files", async () => {
  const preflight = await fetch(`${service.url}/catalogue/channels`, {
    method: "OPTIONS",
    headers: { "access-control-request-headers": "authorization" },
  });
  expect(preflight.headers.get("access-control-allow-headers")).toBe("authorization");
  // With "%2f" for the slash, fetch sees a single segment and sends the dots on. It would resolve
  // a plain "../" itself, and the service would never get to see it.
  expect((await fetch(`${service.url}/pictures/%2e%2e%2fservice.ts`)).status).toBe(404);
});

/**
 * An empty origin leaves only the path, which the table below needs because the service has no
 * address yet when the table is built.
 */
const { layout_url } = runtimeConfigurationUrls("");

test.each<[FaultName, path: string, status: number, type: string, body: RegExp]>([
  ["refused", "/media/film/video-0.m4s", 403, "application/json", /not for you/],
  ["missing", "/media/film/video-0.m4s", 404, "application/json", /nothing at/],
  ["broken", "/media/film/master.m3u8", 200, "application/vnd.apple.mpegurl", /U3MTXE#\s*$/],
  ["error", "/catalogue/channels", 500, "application/json", /out of order/],
  ["html", "/catalogue/channels", 200, "text/html", /^<!doctype html>/],
  ["empty", "/catalogue/channels", 200, "application/json", /^$/],
  ["null", "/catalogue/channels", 200, "application/json", /^null$/],
  ["{}", "/catalogue/channels", 200, "application/json", /^\{\}$/],
  ["endless", "/catalogue/channels", 200, "application/json", /"next":"[^"]+\?page=2"/],
  ["no-screens", layout_url, 200, "application/json", /^(?!.*"screens")/],
  ["other-layout", layout_url, 200, "application/json", /"id":"0b7de8a4-/],
])("goes wrong on demand: %s", async (answer, path, status, type, body) => {
  // Adds the fault over HTTP, as a developer would, while the tests below push into the array. The
  // body needs no content type, since the service tries to parse any text as JSON.
  await fetch(`${service.url}/service/faults`, {
    method: "POST",
    body: JSON.stringify({ path, answer }),
  });
  const response = await fetch(service.url + path);
  expect(response.status).toBe(status);
  expect(response.headers.get("content-type")).toContain(type);
  expect(await response.text()).toMatch(body);
});

test.each<FaultName>(["silent", "cut"])(
  "a path without an answer spares the others: %s",
  async (answer) => {
    service.faults.push({ path: "/catalogue/genres", answer });
    // "silent" leaves the request open for good, so the signal ends it after 200 ms. "cut" closes
    // the connection and rejects without that help. Either way fetch has to throw.
    const unanswered = fetch(`${service.url}/catalogue/genres`, {
      signal: AbortSignal.timeout(200),
    });
    await expect(unanswered).rejects.toThrow();
    await get("/catalogue/channels");
  },
);

test("an answer holds other values where a fault puts them", async () => {
  // The keys are paths into the answer: "*" means each entry, a number means one position, and
  // "extensions.new.value" also has to create the object on its way. The second key replaces a
  // whole entry by null, so the checks look for both kinds in the same list.
  const set = { "entry.*.title": 1917, "entry.1": null, "extensions.new.value": "odd" };
  service.faults.push({ path: "/catalogue/channels", set });
  const feed = await get("/catalogue/channels");
  expect(feed).toMatchObject({ extensions: { new: { value: "odd" } } });
  expect(feed.entry).toEqual(
    expect.arrayContaining([expect.objectContaining({ title: 1917 }), null]),
  );
});
