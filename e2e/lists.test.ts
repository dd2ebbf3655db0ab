import { runtimeConfigurationUrls } from "@sunvale/config/service/addresses";
import { LISTS_PATH } from "@sunvale/config/service/feeds";
import type { Locator } from "playwright";
import { expect, onTestFinished, test } from "vitest";
import { type Device, deviceOpener } from "./device";
import { move, playWithThumb, positionOf } from "./walk";

const open = deviceOpener();

const { plugin_configurations_url: PLUGINS } = runtimeConfigurationUrls("");
/** Where it stands in the menu. */
const MY_LIST = 7;

const isHome = ({ page }: Device) =>
  Promise.all([
    page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" }),
    page.getByText("Trending now").waitFor(),
  ]);

/** Leads from the menu to the row below the hero. */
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

const jump = (video: Locator, seconds: number) =>
  video.evaluate((element: HTMLVideoElement, time) => {
    element.currentTime = time < 0 ? element.duration + time : time;
  }, seconds);

/** Watches the first film of home until its 20th second. */
async function beginFilm(device: Device) {
  const video = await play(device);
  await jump(video, 20);
  await expect.poll(() => positionOf(video)).toBeGreaterThan(22);
  await device.press("Escape");
  await video.waitFor({ state: "detached" });
}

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

test("a phone's home, which stays below the film, offers it as soon as it is there", async () => {
  const device = await open("android", { language: "he" });
  const { page, back, tap, errors } = device;
  const begun = page.getByText("להמשיך לצפות");
  const video = await playWithThumb(device);
  await back();
  await tap(page.getByTestId("transport-button-close"));
  await video.waitFor({ state: "detached" });
  await begun.waitFor();
  expect(errors).toEqual([]);
});

test("two televisions of one viewer offer the same, also while the service is silent", async () => {
  const first = await open("android_tv");
  const { service, page } = first;
  onTestFinished(() => void service.faults.splice(0));
  service.faults.push({ path: PLUGINS, answer: "lists-in-step" });
  await page.reload();
  await enterFirstRail(first);
  await beginFilm(first);

  const second = await open("android_tv");
  await isHome(second);
  await second.page.getByText("Continue watching").waitFor();

  service.faults.push({ path: LISTS_PATH, answer: "silent" });
  await page.reload();
  await isHome(first);
  await page.getByText("Continue watching").waitFor();
  expect([first.errors, second.errors]).toEqual([[], []]);
});

test("what gets a heart is in the viewer's list, until the heart is taken back", async () => {
  const device = await open("android_tv");
  const { page, press, errors, screenshot } = device;
  const like = async () => {
    await isHome(device);
    // Where home is still being drawn, an impatient key leads past the hero.
    if (!(await move(device, "ArrowDown"))?.includes("button")) await move(device, "ArrowUp");
    await move(device, "ArrowRight");
  };
  const openList = async () => {
    await move(device, "ArrowUp");
    for (let item = 0; item < MY_LIST; item++) await move(device, "ArrowRight");
    await press("Enter");
  };
  await like();
  await press("Enter");
  await page.getByText("In my list").first().waitFor();
  await openList();
  const liked = page.getByTestId("screen-container").getByText("The Lighthouse Shift");
  await liked.waitFor();
  await screenshot("my-list");

  await page.reload();
  await like();
  await press("Enter");
  await page.getByText("In my list").waitFor({ state: "detached" });
  await openList();
  await page.getByText("Here you will find what you have given a heart").waitFor();
  expect(errors).toEqual([]);
});
