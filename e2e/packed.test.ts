import { basename, dirname, resolve } from "node:path";
import { pathToFileURL } from "node:url";
import { expect, onTestFinished, test, vi } from "vitest";
import { buildPage, startBuiltPage } from "../scripts/server";
import { PAGE_FOLDER } from "./buildPage";
import { deviceOpener } from "./device";
import { positionOf } from "./walk";

const FOLDER = ".cache/packed";

const open = deviceOpener();

test("a television starts the app from its own files, signs in at a service elsewhere, and plays", async () => {
  const phone = await open("android");
  const { origin } = new URL(phone.page.url());
  onTestFinished(() => void vi.unstubAllEnvs());
  vi.stubEnv("VITE_DEVICE", "samsung_tv");
  vi.stubEnv("VITE_SERVICE_ORIGIN", `${origin}/`);
  await buildPage(FOLDER);

  const url = pathToFileURL(resolve(FOLDER, "index.html")).href;
  const link = "sunvale://open?type=video&id=the-falconers-debt";
  const { page, press, errors, screenshot } = await open("samsung_tv", { link }, { url });
  const code = await page.getByTestId("user-code").textContent();
  await phone.page.goto(`${origin}/api/app/link?code=${code}`);
  await phone.page.getByText("Sign in", { exact: true }).click();
  await expect.poll(() => positionOf(page.locator("video"))).toBeGreaterThan(0.5);
  await press("Escape");
  await page.getByText("Trending now", { exact: true }).waitFor();
  await screenshot("packed");
  expect(errors).toEqual([]);
});

test("the page starts in any folder of a web server", async () => {
  const { url, close } = await startBuiltPage(0, dirname(PAGE_FOLDER));
  onTestFinished(close);
  const folder = `${url}${basename(PAGE_FOLDER)}/`;
  const { page, errors } = await open("ios", {}, { url: folder });
  await page.getByText("Trending now", { exact: true }).waitFor();
  const files = await page.evaluate(() =>
    performance
      .getEntriesByType("resource")
      .filter((entry) => entry instanceof PerformanceResourceTiming)
      .filter(({ name }) => name.includes("/assets/"))
      .map(({ name, responseStatus }) => `${responseStatus} ${name}`),
  );
  expect(files.filter((file) => file.endsWith(".woff2"))).not.toEqual([]);
  expect(files.filter((file) => !file.startsWith("200"))).toEqual([]);
  expect(errors).toEqual([]);
});
