import { setTimeout as wait } from "node:timers/promises";
import { SECTION_NAMES } from "@sunvale/config/service/sections";
import { type RunningDemoService, startDemoService } from "@sunvale/demo/service";
import type { Browser } from "playwright";
import { afterAll, beforeAll, expect, test } from "vitest";
import { bundleApp } from "../scripts/bundle";
import { launchChromium } from "../scripts/chromium";
import { loadBundle } from "./native/app";
import { createViewer } from "./native/viewer";
import { FOCUS_COLOUR } from "./walk";

const KEYS = { up: 19, right: 22, select: 23 };

let bundle: string;
let service: RunningDemoService;
let browser: Browser;

beforeAll(async () => {
  [bundle, service, browser] = await Promise.all([
    bundleApp("android", ".cache/android"),
    startDemoService(),
    launchChromium(),
  ]);
});
afterAll(() => Promise.all([browser?.close(), service?.close()]));

/** Starts the app on a device whose screen is laid out by React Native's own engine. */
async function start(device: {
  isTV: boolean;
  width: number;
  height: number;
  isRTL: boolean;
  link?: string;
}) {
  const app = await loadBundle(bundle, {
    os: "android",
    isTV: device.isTV,
    screen: device,
    serviceOrigin: service.url,
    link: device.link,
  });
  app.start();
  const viewer = createViewer(app.views, await browser.newPage({ viewport: device }));
  const see = (text: string) =>
    expect.poll(() => viewer.findText(text), { message: text }).toBeTruthy();
  return { ...app, ...viewer, see };
}

test("an Android host finds the app in the bundle, and one toolkit", async () => {
  const screen = { width: 1920, height: 1080, isRTL: false };
  const device = { os: "android", isTV: true, screen, serviceOrigin: service.url } as const;
  const { appKeys, code } = await loadBundle(bundle, device);
  expect(appKeys).toContain("KiteframeApp");
  // A second copy of React Native would not know the views registered with the first.
  expect(code.match(/Tried to register two views with the same name/g)).toHaveLength(1);
});

test("an Android TV shows home and the films of a genre", async () => {
  const device = await start({ isTV: true, width: 1920, height: 1080, isRTL: false });
  await device.see("Trending now");
  await device.see("My Cousin the Duke");
  await device.press(KEYS.up);
  const genres = SECTION_NAMES.genres.en;
  await expect
    .poll(async () => {
      const colours = await device.coloursBehind(genres);
      if (!colours.includes(FOCUS_COLOUR)) await device.press(KEYS.right);
      return colours;
    })
    .toContain(FOCUS_COLOUR);
  await device.press(KEYS.select);
  await device.see("Crime");
  await device.see("Slow Train, Warm Tea");
});

test.each([false, true])(
  "a phone shows home and the films of a genre, read from the right: %s",
  async (isRTL) => {
    const device = await start({ isTV: false, width: 390, height: 844, isRTL });
    await device.see("Trending now");
    await device.see("My Cousin the Duke");
    await device.tap("Browse");
    await device.see("Drama");
    await device.see("Slow Train, Warm Tea");
  },
);

test("a stranger's page gets nothing of the viewer's, and an advert in it cannot command the app", async () => {
  const stranger = service.url.replace("127.0.0.1", "localhost");
  // Filled in, the address would be one of the service's own.
  const href = `http://{{entry.extensions.search}}@${new URL(stranger).host}/page`;
  const search = `${new URL(service.url).host}/mpx/self?`;
  const entry = { id: "page", type: { value: "link" }, link: { href }, extensions: { search } };
  service.faults.push({ path: "/catalogue/genres", origin: stranger, set: { entry: [entry] } });
  const link = `sunvale://open?feed_locator=${encodeURIComponent(`${stranger}/catalogue/genres`)}`;
  const { views } = await start({ isTV: false, width: 390, height: 844, isRTL: false, link });
  const page = () => views.findByName("RNCWebView");
  await expect.poll(() => page()?.props.newSource).toEqual({ uri: href, headers: [] });

  const post = (url: string) => {
    const shown = page();
    if (shown) views.send(shown, "topMessage", { url, data: '{"type": "CLOSE_WEBVIEW"}' });
  };
  post("https://adverts.example");
  await wait(500);
  expect(page()).toBeDefined();
  post(stranger);
  await expect.poll(page).toBeUndefined();
});
