/*
 * Drives the app as an Android host, on a television with the key codes of a remote and on a phone
 * with taps and touches. Each test waits with `see` or a poll for what it needs before it goes on,
 * since a key that comes too early would act on the previous screen. The checks read the texts,
 * the focus and the native views of the device. The test with a stranger's page also changes what
 * the demo service answers.
 */
import { setTimeout as wait } from "node:timers/promises";
import { SECTION_NAMES } from "@sunvale/config/service/sections";
import { PLAYER_VIEW } from "@sunvale/host/player/contract";
import { expect, test } from "vitest";
import { nativeDevices, TELEVISION } from "./native/device";

/**
 * Android's own key codes; "select" is the centre of the directional pad.
 */
const KEYS = { back: 4, up: 19, down: 20, right: 22, select: 23 };

const { start, getService } = nativeDevices("android");

/**
 * The width stays at 390 points, so a test varies just the height and the reading direction.
 */
const phone = ({ isRTL = false, height = 844 } = {}) => ({
  isTV: false,
  screen: { width: 390, height, isRTL },
});

test("an Android host finds the app in the bundle, and one toolkit", async () => {
  const { appKeys, code } = await start(TELEVISION);
  expect(appKeys).toContain("KiteframeApp");
  // A second copy of React Native would not know the views registered with the first.
  expect(code.match(/Tried to register two views with the same name/g)).toHaveLength(1);
});

test("an Android TV shows home and the films of a genre", async () => {
  const device = await start(TELEVISION);
  await device.see("Trending now");
  await device.see("My Cousin the Duke");
  // Up leaves the content for the menu, along which Right then moves from section to section.
  await device.press(KEYS.up);
  await device.walkTo(SECTION_NAMES.genres.en, () => device.press(KEYS.right));
  await device.press(KEYS.select);
  await device.see("Crime");
  await device.see("Slow Train, Warm Tea");
});

test.each([false, true])(
  "a phone shows home and the films of a genre, read from the right: %s",
  async (isRTL) => {
    const device = await start(phone({ isRTL }));
    await device.see("Trending now");
    await device.see("My Cousin the Duke");
    await device.tap("Browse");
    await device.see("Drama");
    await device.see("Slow Train, Warm Tea");
  },
);

test("a stranger's page gets nothing of the viewer's, and an advert in it cannot command the app", async () => {
  const service = getService();
  // Both names reach the same machine, but their origins differ, so one server plays the service
  // and the stranger.
  const stranger = service.url.replace("127.0.0.1", "localhost");
  // Filled in, the address would be one of the service's own.
  const href = `http://{{entry.extensions.search}}@${new URL(stranger).host}/page`;
  const search = `${new URL(service.url).host}/mpx/self?`;
  const entry = { id: "page", type: { value: "link" }, link: { href }, extensions: { search } };
  service.faults.push({ path: "/catalogue/genres", origin: stranger, set: { entry: [entry] } });
  const link = `sunvale://open?feed_locator=${encodeURIComponent(`${stranger}/catalogue/genres`)}`;
  const { views } = await start({ ...phone(), link });
  const page = () => views.findByName("RNCWebView");
  // The braces must still be in the address, and no headers may go along.
  await expect.poll(() => page()?.props.newSource).toEqual({ uri: href, headers: [] });

  const post = (url: string) => {
    const shown = page();
    if (shown) views.send(shown, "topMessage", { url, data: '{"type": "CLOSE_WEBVIEW"}' });
  };
  post("https://adverts.example");
  // Polling for a page that should stay would succeed at once, even if the message closed it a
  // moment later.
  await wait(500);
  expect(page()).toBeDefined();
  // The same message from the page's own host closes it, which proves that the first one failed
  // because of its sender.
  post(stranger);
  await expect.poll(page).toBeUndefined();
});

test("an Android TV shows the titles of a viewer's list, and the remote finds them", async () => {
  const device = await start(TELEVISION);
  await device.see("Trending now");
  await device.walkTo("Play", () => device.press(KEYS.down));
  await device.walkTo("Add to my list", () => device.press(KEYS.right));
  await device.press(KEYS.select);
  await device.walkTo(SECTION_NAMES.home.en, () => device.press(KEYS.up));
  await device.walkTo(SECTION_NAMES.favourites.en, () => device.press(KEYS.right));
  await device.press(KEYS.select);
  // Home must be gone first, or a title still shown there could pass for one of the list.
  await expect.poll(() => device.findText("Trending now")).toBeUndefined();
  await device.see("The Lighthouse Shift");
  await device.walkTo("The Lighthouse Shift", () => device.press(KEYS.down));
});

test("Back leads an Android TV from a film to its title in the row that it was chosen from", async () => {
  const link = "sunvale://open?type=series&id=the-lighthouse-shift";
  const device = await start({ ...TELEVISION, link });
  await device.see("Season 1");
  await device.walkTo("Leaving Room for Snow", () => device.press(KEYS.down));
  await device.press(KEYS.select);
  await expect.poll(() => device.views.findByName(PLAYER_VIEW)).toBeDefined();
  await device.press(KEYS.back);
  await expect.poll(device.focused).toContain("Leaving Room for Snow");
});

test("a phone's open film lies over the tabs, and takes the taps there", async () => {
  // On a phone as low as this, the film's details reach down to the tabs.
  const device = await start(phone({ height: 568 }));
  await device.see("Trending now");
  // Found before the film opens, so that the later touch goes to the place of the tab.
  const tab = await device.see("Browse");
  const picture = { x: 200, y: 440 };
  await device.touch(picture);
  await device.see("More like this");
  await device.see("Wrong Wedding");
  // For 450 ms after a film has opened, the app takes no touch: it might be the second of a double tap.
  await wait(500);
  await device.touch(tab);
  await device.see("The speech was perfect. The bride, the groom and the hotel were not his.");
});
