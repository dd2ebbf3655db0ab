import { expect, test } from "vitest";
import { deviceOpener } from "./device";

const open = deviceOpener();

test("a phone without a network shows what it has, says what it lacks, and goes on once it is back", async () => {
  const { page, tap, turn, errors, screenshot } = await open("ios", {}, { notch: true });
  const live = page.getByRole("tab", { name: "Live" });
  const series = page.getByTestId("the-lighthouse-shift").first();
  const offline = page.getByText("You are offline", { exact: true });
  await series.waitFor();

  await page.context().setOffline(true);
  await tap(live);
  await offline.waitFor();
  await turn("lying");
  await screenshot("phone-offline-lying");
  const home = await page.getByText("Go to home").boundingBox();
  const tabs = await page.getByRole("tablist").boundingBox();
  expect((home?.y ?? 0) + (home?.height ?? 0)).toBeLessThan(tabs?.y ?? 0);
  // The notch is beside the bar now.
  const button = await page.getByTestId("nav_bar_left_icon").boundingBox();
  expect(button).toMatchObject({ x: 44, y: 0, width: 44, height: 44 });
  await turn("upright");

  await tap("Go to home");
  await tap(series);
  await page.getByRole("dialog").waitFor();
  await screenshot("phone-offline");
  await tap(page.getByRole("button", { name: "Cancel" }));

  await tap(live);
  await offline.waitFor();
  await page.context().setOffline(false);
  await page.getByText("Sunvale Cinema").first().waitFor();
  expect(await offline.count()).toBe(0);
  expect(errors).toEqual([]);
});
