import { expect, test } from "vitest";
import { deviceOpener } from "./device";
import { move, playWithThumb, positionOf, sendLink } from "./walk";

const open = deviceOpener();

test("a film's entry is fetched and its stream signed before it plays; without them the viewer learns why", async () => {
  const device = await open("android_tv");
  const { page, press, focus, service, errors } = device;
  const ok = page.getByText("OK", { exact: true });
  const film = page.locator("video");
  await page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  // The hero, then the second rail, which begins with a film.
  for (let row = 0; row < 3; row++) await move(device, "ArrowDown");
  const opened = await focus();
  const id = opened?.split("--").at(-1)?.replace(/__.*/, "");
  const entry = `/catalogue/entries/${id}`;

  service.faults.push({ path: entry, answer: "refused", times: 1 });
  await press("Enter");
  await ok.waitFor();
  expect(await focus()).toBe("video-preload-button");
  await device.screenshot("preload-refused");
  await press("Enter");
  await expect.poll(focus).toBe(opened);

  // A viewer who goes back while the service is slow does not end up in the film.
  service.faults.push({ path: entry, delay: 1000, times: 1 });
  service.requests.length = 0;
  await press("Enter");
  await expect.poll(() => service.requests.map(({ path }) => path)).toContain(entry);
  await device.screenshot("preload-working");
  await press("Escape");
  await expect.poll(focus).toBe(opened);
  await page.waitForTimeout(1500);
  expect(await focus()).toBe(opened);

  service.requests.length = 0;
  await press("Enter");
  await expect.poll(() => positionOf(film)).toBeGreaterThan(0);
  const asked = service.requests.filter(({ path }) => !path.startsWith("/pictures/"));
  expect(asked.slice(0, 3)).toMatchObject([
    { path: entry },
    { path: `/streams/${id}` },
    { path: "/media/film/master.m3u8", query: { signature: expect.any(String) } },
  ]);
  expect(errors).toEqual([]);
});

test("an iPhone's viewer can leave a link or a film that takes long, and then play the film", async () => {
  const device = await open("ios");
  const { page, tap, service, errors } = device;
  const film = page.getByTestId("the-elephant-next-door").first();
  await film.waitFor();
  service.faults.push({ path: "/catalogue/entries/", answer: "silent", times: 2 });
  const feed = new URL("/catalogue/entries/a", page.url()).href;
  await sendLink(device, `sunvale://open?feed_locator=${encodeURIComponent(feed)}`);
  await tap(page.getByTestId("close_button"));
  await tap(film);
  await tap(page.getByTestId("close_button"));
  await playWithThumb(device);
  expect(errors).toEqual([]);
});
