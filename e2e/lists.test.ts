import { dirname } from "node:path/posix";
import { runtimeConfigurationUrls } from "@sunvale/config/service/addresses";
import { LISTS_PATH } from "@sunvale/config/service/feeds";
import { screenId } from "@sunvale/config/service/sections";
import { DOUBLE_PRESS } from "@sunvale/foundation/events/timeLimit";
import type { Locator } from "playwright";
import { expect, onTestFinished, test } from "vitest";
import { type Device, deviceOpener, setHidden } from "./device";
import { spoil } from "./outage";
import { openSection } from "./sections";
import { jump, move, playWithThumb, positionOf, sendLink } from "./walk";

const open = deviceOpener();

/** The path of all devices' files: a phone's is in a folder below it. */
const PLUGINS = dirname(runtimeConfigurationUrls("").plugin_configurations_url);

const isHome = ({ page }: Device) =>
  Promise.all([
    page.locator("[data-focus]").waitFor({ state: "attached" }),
    page.getByText("Trending now").waitFor(),
  ]);

/** Moves the focus from the menu to the row below the hero. */
async function enterFirstRail(device: Device) {
  await isHome(device);
  await move(device, "ArrowDown");
  return move(device, "ArrowDown");
}

async function play({ page, press }: Device): Promise<Locator> {
  await press("Enter");
  const video = page.locator("video");
  await video.waitFor();
  await expect.poll(() => positionOf(video)).toBeGreaterThan(1);
  return video;
}

/** Watches a film beyond its 20th second. */
async function watch(video: Locator) {
  await jump(video, 20);
  await expect.poll(() => positionOf(video)).toBeGreaterThan(22);
}

async function beginFilm(device: Device) {
  const video = await play(device);
  await watch(video);
  await device.press("Escape");
  await video.waitFor({ state: "detached" });
}

async function like(device: Device) {
  await isHome(device);
  // While home is still being drawn, the key may move the focus past the hero.
  if (!(await move(device, "ArrowDown"))?.includes("button")) await move(device, "ArrowUp");
  await move(device, "ArrowRight");
  await device.press("Enter");
  // A test can reach the title's heart in another list sooner than any viewer: a press there would count as this one.
  await device.page.waitForTimeout(DOUBLE_PRESS);
}

async function openList(device: Device): Promise<Locator> {
  const { page } = device;
  await openSection(device, "favourites");
  await page.getByText("Trending now").waitFor({ state: "detached" });
  return page.getByTestId("screen-container");
}

test.each(["android_tv", "samsung_tv", "tvos"] as const)(
  "a heart that was given on %s can be taken back in the viewer's list",
  async (name) => {
    const device = await open(name);
    await like(device);
    const list = await openList(device);
    const title = list.getByText("The Lighthouse Shift");
    await title.waitFor();
    const item = await device.focus();
    await expect.poll(() => move(device, "ArrowDown")).toContain("the-lighthouse-shift");
    await move(device, "ArrowRight");
    await device.press("Enter");
    await title.waitFor({ state: "detached" });
    await expect.poll(device.focus).toBe(item);
    expect(device.errors).toEqual([]);
  },
);

test("a film goes on where it was left, and leaves home once it was watched", async () => {
  const device = await open("android_tv");
  const { page, errors, screenshot } = device;
  const begun = page.getByText("Continue watching");
  await enterFirstRail(device);
  expect(await begun.count()).toBe(0);
  await beginFilm(device);
  await begun.waitFor();
  await screenshot("begun");

  await page.reload();
  await enterFirstRail(device);
  await begun.waitFor();
  const video = await play(device);
  expect(await positionOf(video)).toBeGreaterThan(20);
  await jump(video, -1.5);
  await video.waitFor({ state: "detached" });
  await begun.waitFor({ state: "detached" });

  await page.reload();
  await isHome(device);
  expect(await begun.count()).toBe(0);
  expect(errors).toEqual([]);
});

test("a series that its own screen has played goes on where it was left also from its list of episodes", async () => {
  const device = await open("samsung_tv");
  const { page, press, focus, errors } = device;
  await isHome(device);
  await sendLink(device, "sunvale://open?type=series&id=the-lighthouse-shift");
  await page.getByText("Season 1").waitFor();
  await expect.poll(focus).toContain("the-lighthouse-shift");
  // After its 20th second, the episode offers the next one, which Back would close first.
  const video = await play(device);
  await jump(video, 10);
  await expect.poll(() => positionOf(video)).toBeGreaterThan(12);
  await press("Escape");
  await video.waitFor({ state: "detached" });
  await expect.poll(focus).toContain("the-lighthouse-shift");
  const button = await focus();
  const first = await move(device, "ArrowDown");
  expect(await positionOf(await play(device))).toBeGreaterThan(10);
  await press("Escape");
  await video.waitFor({ state: "detached" });

  // "Play" then leads to the episode that was watched last.
  await expect.poll(focus).toBe(first);
  await move(device, "ArrowRight");
  await jump(await play(device), 16);
  await expect.poll(() => positionOf(video)).toBeGreaterThan(18);
  await press("Escape");
  await video.waitFor({ state: "detached" });
  await expect.poll(() => move(device, "ArrowUp")).toBe(button);
  expect(await positionOf(await play(device))).toBeGreaterThan(16);
  await press("Escape");
  await video.waitFor({ state: "detached" });
  await press("Escape");
  await page.getByText("Continue watching").waitFor();
  await page.getByText("1. The Green Door").waitFor();
  expect(errors).toEqual([]);
});

test("a phone's home, which stays below the film, offers what has played, also if the service answered another film", async () => {
  const device = await open("android", { language: "he" });
  const set = { "entry.0.id": "neighbours-from-elsewhere-1-1" };
  spoil(device, { path: "/catalogue/entries/the-elephant-next-door", set });
  const { page, back, tap, errors } = device;
  const begun = page.getByText("להמשיך לצפות");
  const video = await playWithThumb(device);
  await back();
  await tap(page.getByTestId("transport-button-close"));
  await video.waitFor({ state: "detached" });
  await begun.waitFor();
  expect(errors).toEqual([]);
});

test("the devices of one viewer offer the same, also while the service is silent", async () => {
  const first = await open("android_tv");
  const { service, page } = first;
  onTestFinished(() => void service.faults.splice(0));
  service.faults.push({ path: PLUGINS, answer: "lists-in-step" });
  await page.reload();
  const second = await open("android_tv");
  const phone = await open("ios");
  for (const device of [second, phone]) {
    await device.page.getByText("Trending now").waitFor();
    await setHidden(device, true);
  }
  await enterFirstRail(first);
  await beginFilm(first);

  for (const device of [second, phone]) {
    await setHidden(device, false);
    await device.page.getByText("Continue watching").waitFor();
  }
  await enterFirstRail(second);
  expect(await positionOf(await play(second))).toBeGreaterThan(20);

  service.faults.push({ path: LISTS_PATH, answer: "silent" });
  await page.reload();
  await isHome(first);
  await page.getByText("Continue watching").waitFor();
  expect([first.errors, second.errors, phone.errors]).toEqual([[], [], []]);
});

test("what gets a heart is in the viewer's list, until the heart is taken back", async () => {
  const device = await open("android_tv");
  const { page, errors, screenshot } = device;
  await like(device);
  await page.getByText("In my list").first().waitFor();
  const list = await openList(device);
  await list.getByText("The Lighthouse Shift").waitFor();
  await screenshot("my-list");

  await page.reload();
  await like(device);
  await page.getByText("In my list").waitFor({ state: "detached" });
  await openList(device);
  await page.getByText("Here you will find what you have given a heart").waitFor();
  expect(errors).toEqual([]);
});

/** A viewer's steps with a remote; `thumb` has the same ones by touch. */
const remote = {
  like,
  begin: async (device: Device) => {
    await move(device, "ArrowDown");
    await beginFilm(device);
  },
  goOn: async (device: Device) => {
    await enterFirstRail(device);
    return play(device);
  },
  openList: async (device: Device) => {
    await isHome(device);
    return openList(device);
  },
};

const HEART = "local_storage_favourites_action_";

const thumb: typeof remote = {
  like: ({ page, tap }) =>
    tap(page.locator(`[data-testid^=${HEART}], [aria-label^=${HEART}]`).first()),
  async begin(device) {
    const video = await playWithThumb(device);
    await watch(video);
    await device.back();
    await device.tap(device.page.getByTestId("transport-button-close"));
    await video.waitFor({ state: "detached" });
  },
  goOn: playWithThumb,
  async openList(device) {
    await openSection(device, "favourites");
    return device.page.getByTestId(screenId("favourites"));
  },
};

test("a heart can be taken back in a phone's list, since the title's own screen may be gone", async () => {
  const device = await open("ios");
  const { page, errors } = device;
  await thumb.like(device);
  const list = await thumb.openList(device);
  await device.tap(list.getByTestId(`${HEART}The Lighthouse Shift`));
  await page.getByText("Here you will find what you have given a heart").waitFor();
  expect(errors).toEqual([]);
});

test.each([
  ["android_tv", "error", remote],
  ["samsung_tv", "silent", remote],
  ["tvos", "refused", remote],
  ["android", "silent", thumb],
] as const)(
  "what was begun and liked on %s outlives a restart while the service takes no events: %s",
  async (name, answer, { like, begin, goOn, openList }) => {
    const device = await open(name);
    const { service, page, screenshot } = device;
    onTestFinished(() => void service.faults.splice(0));
    const ofOwn = { "*.configuration_json.debug_mock_user_id_value": `${name}-${Date.now()}` };
    service.faults.push({ path: PLUGINS, answer: "lists-in-step", set: ofOwn });
    service.faults.push({ path: `${LISTS_PATH}events`, answer });
    await page.reload();
    await like(device);
    await begin(device);

    await page.reload();
    const video = await goOn(device);
    await expect.poll(() => positionOf(video)).toBeGreaterThan(20);
    const liked = async (on: Device) => {
      await on.page.reload();
      const list = await openList(on);
      await list.getByText("The Lighthouse Shift").waitFor();
    };
    await liked(device);
    await screenshot(`liked-${name}`);

    // The next start sends the change to the service, and so to the viewer's other devices.
    service.faults.pop();
    await liked(device);
    const other = await open(name);
    await liked(other);
    expect([device.errors, other.errors]).toEqual([[], []]);
  },
);

test("lists follow another device when the viewer comes back, though an earlier request has no answer yet", async () => {
  const device = await open("android_tv");
  const { service, page, errors } = device;
  onTestFinished(() => void service.faults.splice(0));
  const ofOwn = { "*.configuration_json.debug_mock_user_id_value": `late-${Date.now()}` };
  service.faults.push({ path: PLUGINS, answer: "lists-in-step", set: ofOwn });
  await page.reload();
  await like(device);
  await page.getByText("In my list").first().waitFor();

  const other = await open("android_tv");
  await other.page.getByText("In my list").first().waitFor();
  await like(device);
  await remote.begin(device);
  await expect.poll(() => JSON.stringify(service.requests)).toContain("video.stopped");
  service.requests.length = 0;
  const lists = ["favourites", "begun"].map((list) => LISTS_PATH + list);
  service.faults.push(...lists.map((path) => ({ path, answer: "silent", times: 1 }) as const));
  const comeBack = async () => {
    for (const isHidden of [true, false]) await setHidden(other, isHidden);
  };
  await comeBack();
  await expect
    .poll(() => service.requests.map(({ path }) => path))
    .toEqual(expect.arrayContaining(lists));
  await comeBack();
  // The browser itself would hold the second requests back for 20 seconds.
  await other.page.getByText("In my list").waitFor({ state: "detached", timeout: 15_000 });
  await other.page.getByText("Continue watching").waitFor({ timeout: 15_000 });
  expect(errors).toEqual([]);
});

test("a heart that is given without a network reaches the service as soon as it is back", async () => {
  const device = await open("ios");
  const { service, page, errors } = device;
  onTestFinished(() => void service.faults.splice(0));
  service.faults.push({ path: PLUGINS, answer: "lists-in-step" });
  await page.reload();
  await page.getByText("Trending now").waitFor();
  const hearts = () =>
    service.requests.filter(
      ({ path, body }) =>
        path === `${LISTS_PATH}events` && JSON.stringify(body).includes("favorites.added"),
    ).length;
  await page.context().setOffline(true);
  // The service remembers only the latest requests, and forgets those of earlier tests meanwhile.
  service.requests.length = 0;
  await thumb.like(device);
  // Long enough for several attempts.
  await page.waitForTimeout(3000);
  expect(hearts()).toBe(0);
  await page.context().setOffline(false);
  await expect.poll(hearts).toBe(1);
  expect(errors).toEqual([]);
});
