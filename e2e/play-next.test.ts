import { CATALOGUE_PATH, SIGNER_PATH } from "@sunvale/config/service/feeds";
import type { Fault, FaultName } from "@sunvale/demo/faults";
import type { Locator } from "playwright";
import { expect, onTestFinished, test } from "vitest";
import { type Device, type DeviceName, deviceOpener } from "./device";
import { openSection } from "./sections";
import { move, positionOf, walk } from "./walk";

const open = deviceOpener();

const [ONE, TWO, THREE] = [1, 2, 3].map((number) => `neighbours-from-elsewhere-1-${number}`);

const PLAY = "player-controls-list--togglePlayPause";

/** Finds an episode in home's last rail. */
async function findOnTelevision(device: Device) {
  await device.page.locator("[data-focus]").waitFor({ state: "attached" });
  const cell = (await walk(device, "ArrowDown")).at(-1);
  return { cell, play: () => device.press("Enter") };
}

/** Finds an episode on the screen of its series. */
async function findOnPhone(device: Device) {
  const { page, tap } = device;
  await openSection(device, "genres");
  await tap(page.getByRole("tab", { name: "Comedy" }));
  await tap(page.getByTestId("neighbours-from-elsewhere"));
  return { cell: ONE, play: () => tap(page.getByTestId(`${ONE}`)) };
}

async function openEpisode(name: DeviceName, ...faults: Fault[]) {
  const device = await open(name);
  const { page, service } = device;
  const { cell, play } = await (name === "android" ? findOnPhone : findOnTelevision)(device);
  const video = page.locator("video");
  /** Waits until another film plays than the one near its end. */
  const plays = async () => {
    const isAtStart = async () => {
      const position = await positionOf(video);
      return position > 0 && position < 20;
    };
    await expect.poll(isAtStart, { timeout: 60_000 }).toBe(true);
  };
  service.requests.length = 0;
  service.faults.push(...faults);
  onTestFinished(async () => {
    service.faults.splice(0);
    // Otherwise the episodes would play on endlessly.
    await page.close();
  });
  await play();
  await plays();
  return {
    ...device,
    cell,
    play,
    video,
    plays,
    offer: page.getByText(/^Up next in \d+$/),
    /** The ids of the episodes that were opened. */
    opened: () =>
      service.requests
        .filter(({ path }) => path.startsWith(SIGNER_PATH))
        .map(({ path }) => path.slice(SIGNER_PATH.length)),
  };
}

const leave = (video: Locator, seconds: number) =>
  video.evaluate((film: HTMLVideoElement, left) => {
    film.currentTime = film.duration - left;
  }, seconds);

/**
 * Plays or pauses the film. On a slow machine the controls may be hidden by then, and the first key only shows them.
 */
async function pressPlay({ press }: Device, video: Locator, isPlaying: boolean) {
  const plays = () => video.evaluate((film: HTMLVideoElement) => !film.paused);
  const change = async () => {
    if ((await plays()) !== isPlaying) await press("Enter");
    return plays();
  };
  await expect.poll(change, { interval: 1000 }).toBe(isPlaying);
}

test("near its end an episode offers the next one, and leads there by itself", async () => {
  const { cell, video, offer, opened, plays, ...device } = await openEpisode("android_tv");
  await leave(video, 16);
  await expect.poll(device.focus).toBe("play-next-overlay");
  await offer.waitFor();
  await device.screenshot("play-next");

  await leave(video, 30);
  await expect.poll(device.focus).toBe(PLAY);
  expect(await offer.count()).toBe(0);

  await pressPlay(device, video, false);
  await leave(video, 10);
  // The controls are hidden by then, and appear for the key that plays the film on.
  await expect.poll(device.focus).toBe("transport-controls");
  expect(await offer.count()).toBe(0);
  await device.press("MediaPlayPause");
  await expect.poll(device.focus).toBe("play-next-overlay");
  await device.page.getByText(/^Up next in [1-9]$/).waitFor();
  await expect.poll(opened).toEqual([ONE, TWO]);
  await plays();
  expect(await offer.count()).toBe(0);

  await device.press("Escape");
  await expect.poll(device.focus).toBe(cell);
  expect(await video.count()).toBe(0);
  expect(device.errors).toEqual([]);
});

test("Enter leads to the next episode at once, and from there to the one after it, which alone stays begun", async () => {
  const { video, opened, plays, service, ...device } = await openEpisode("android_tv");
  for (const all of [
    [ONE, TWO],
    [ONE, TWO, THREE],
  ]) {
    await leave(video, 16);
    await expect.poll(device.focus).toBe("play-next-overlay");
    await device.press("Enter");
    await expect.poll(opened).toEqual(all);
    await plays();
  }
  await device.press("Escape");
  const begun = () =>
    service.requests.findLast(({ path }) => path === `${CATALOGUE_PATH}begun`)?.context;
  await expect.poll(() => Object.values(begun() ?? {})).toContain(THREE);
});

test("an episode picked by hand is followed by its own next one", async () => {
  const { cell, video, opened, plays, ...device } = await openEpisode("android_tv");
  await leave(video, 16);
  await expect.poll(device.focus).toBe("play-next-overlay");
  await device.press("Escape");
  await expect.poll(device.focus).toBe(cell);
  await move(device, "ArrowRight");
  await device.press("Enter");
  await plays();
  await leave(video, 16);
  await expect.poll(device.focus).toBe("play-next-overlay");
  await device.press("Enter");
  const others = ["mira-and-the-night-bus-1-1", "mira-and-the-night-bus-1-2"];
  await expect.poll(opened).toEqual([ONE, ...others]);
});

test.each<FaultName>(["error", "{}", "silent"])(
  "an episode whose next one cannot be had keeps its controls, and ends like a film: %s",
  async (answer) => {
    const fault = { path: `${CATALOGUE_PATH}episodes/`, answer };
    const { cell, video, offer, ...device } = await openEpisode("android_tv", fault);
    await leave(video, 15);
    await device.page.waitForTimeout(1000);
    await device.press("ArrowUp");
    await expect.poll(device.focus).toBe(PLAY);
    await leave(video, 3);
    await expect.poll(device.focus).toBe(cell);
    expect(await offer.count()).toBe(0);
    expect(device.errors).toEqual([]);
  },
);

test("an episode whose next one does not open goes on where it was, until its end", async () => {
  const { cell, video, offer, page, ...device } = await openEpisode("android_tv", {
    path: `${CATALOGUE_PATH}entries/${TWO}`,
    answer: "error",
  });
  await leave(video, 16);
  await expect.poll(device.focus).toBe("play-next-overlay");
  await device.press("Enter");
  await page.getByText("OK", { exact: true }).waitFor();
  await device.press("Enter");
  await expect.poll(() => positionOf(video)).toBeGreaterThan(20);
  await leave(video, 3);
  await expect.poll(device.focus).toBe(cell);
  expect(await offer.count()).toBe(0);
  expect(device.errors).toEqual([]);
});

test("a phone's viewer touches the next episode, turns it down, or lets it follow while browsing", async () => {
  const { video, offer, opened, play, plays, page, ...device } = await openEpisode("android");
  await leave(video, 16);
  await offer.waitFor();
  await device.screenshot("phone-play-next");
  await page.getByLabel("close").tap();
  await expect.poll(() => video.count()).toBe(0);

  await play();
  await plays();
  await leave(video, 16);
  await page.getByTestId("play-next-card").tap();
  await expect.poll(opened).toEqual([ONE, ONE, TWO]);
  await plays();

  await page.setViewportSize({ width: 844, height: 390 });
  await leave(video, 16);
  await offer.waitFor();
  await device.screenshot("phone-play-next-full-screen");
  await page.setViewportSize({ width: 390, height: 844 });
  await page.getByLabel("minimize").tap();
  await expect.poll(() => offer.count()).toBe(0);
  await leave(video, 4);
  await expect.poll(opened).toEqual([ONE, ONE, TWO, THREE]);
  await expect.poll(async () => (await video.boundingBox())?.height).toBe(60);
  expect(device.errors).toEqual([]);
});

test("a phone's viewer browses on while the film that follows a docked one is prepared, and reads why it cannot play", async () => {
  const { video, plays, page, tap, back, service, ...device } = await openEpisode("android");
  const playNext = async (fault: Fault) => {
    await leave(video, 16);
    service.faults.push(fault);
    await tap(page.getByTestId("transport-button-play_next"));
    await expect.poll(() => video.count()).toBe(0);
  };
  await back();

  await playNext({ path: SIGNER_PATH, delay: 5000, times: 1 });
  await page.waitForTimeout(1000);
  await page.getByRole("tab", { name: "Season 2" }).tap();
  await page.getByTestId("neighbours-from-elsewhere-2-1").waitFor();
  expect(await video.count()).toBe(0);
  await plays();

  await playNext({ path: `${CATALOGUE_PATH}entries/${THREE}`, answer: "error" });
  await device.screenshot("phone-play-next-refused");
  await tap("OK");
  await expect.poll(() => page.getByTestId("video-modal").count()).toBe(0);
  await page.getByTestId("neighbours-from-elsewhere-2-1").waitFor();
  expect(device.errors).toEqual([]);
});
