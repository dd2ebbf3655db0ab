import { screenId } from "@sunvale/config/service/sections";
import type { Locator } from "playwright";
import { expect, test } from "vitest";
import { deviceOpener } from "./device";
import { spoil } from "./outage";
import { openSection } from "./sections";
import { playWithThumb, sendLink } from "./walk";

const open = deviceOpener();

test("tabs and drawer lead through the app, from the side where reading starts", async () => {
  const device = await open("ios", { language: "he" }, { notch: true });
  const { page, tap, errors, screenshot } = device;
  const tabs = page.getByRole("tablist");
  await tap(tabs.getByText("קטלוג"));
  await tap(page.getByTestId("nav_bar_left_icon"));

  // The drawer is below the status bar and the app's bar.
  const drawer = page.getByTestId("side-menu").getByRole("menu");
  await expect.poll(() => drawer.boundingBox()).toEqual({ x: 120, y: 88, width: 270, height: 756 });
  await screenshot("phone-drawer");

  await tap(page.getByRole("menuitem", { name: "בית" }));
  await expect.poll(() => tabs.getByRole("tab", { selected: true }).textContent()).toBe("בית");
  expect(errors).toEqual([]);
});

test("the drawer's last row can be scrolled to above a docked film", async () => {
  const device = await open("android");
  const { page, tap, back } = device;
  await playWithThumb(device);
  await back();
  await page.getByTestId("docked-player").waitFor();
  await tap(page.getByRole("tablist").getByText("Browse"));
  await tap(page.getByTestId("nav_bar_left_icon"));
  await page.setViewportSize({ width: 320, height: 360 });
  const edgeOf = async (element: Locator, edge: "top" | "bottom") =>
    (await element.evaluate((each) => each.getBoundingClientRect()))[edge];
  const distance = async () => {
    await page.getByRole("menu").evaluate((rows) => {
      rows.scrollTop = rows.scrollHeight;
    });
    const end = await edgeOf(page.getByRole("menuitem").last(), "bottom");
    return (await edgeOf(page.getByTestId("video-modal"), "top")) - end;
  };
  await expect.poll(distance).toBe(0);
});

test("a link opens its screen although another one lies over the app in a modal", async () => {
  const device = await open("android");
  const { page } = device;
  const set = { "screens.*.general": { transition_type: "modal" } };
  spoil(device, { path: "/orvo/", set });
  await page.reload();
  await openSection(device, "favourites");
  await page.getByText("Here you will find").waitFor();
  await sendLink(device, `sunvale://present?screen_id=${screenId("films")}`);
  await page.getByText("Here you will find").waitFor({ state: "detached" });
  await page.getByTestId(screenId("films")).waitFor();
});
