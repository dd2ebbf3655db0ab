/*
 * Checks web pages shown in an iframe inside the app: one opened from the drawer, one put before a
 * film, and one behind a tab. The last two tests have no such page in the service's answers, so
 * they intercept the layout or the genres feed, fetch the real response and add their entries to
 * it. Each test ends by checking that the device collected no errors.
 */
import { runtimeConfigurationUrls } from "@sunvale/config/service/addresses";
import type { Page } from "playwright";
import { expect, test } from "vitest";
import { deviceOpener } from "./device";
import { openSection } from "./sections";

const open = deviceOpener();

/**
 * The frame is looked up anew on each use, so this also works after an iframe was closed and
 * another opened.
 */
const pageOf = (page: Page) => page.frameLocator("iframe");

test("a page of the service opens from the drawer, speaks the viewer's language and leads on in the app", async () => {
  const device = await open("ios", { language: "he" }, { notch: true });
  const { page, tap, back, screenshot, errors } = device;
  await openSection(device, "about");
  await pageOf(page).getByRole("heading", { name: "על סאנווייל" }).waitFor();
  await screenshot("phone-web-page");

  await tap(pageOf(page).getByText("לרשימה שלי"));
  await page.getByText("כאן יופיע כל מה שסימנת בלב").waitFor();
  // Back returns from the list to the web page, whose own link then closes the iframe.
  await back();
  await pageOf(page).getByText("חזרה לאפליקציה").tap();
  await expect.poll(() => page.locator("iframe").count()).toBe(0);
  expect(errors).toEqual([]);
});

test("a page before a film keeps clear of the notch, can be closed, and may lead elsewhere", async () => {
  const device = await open("ios", {}, { notch: true });
  const { page, tap, errors } = device;
  const { layout_url } = runtimeConfigurationUrls("", "mobile");
  await page.route(`**${layout_url}`, async (route) => {
    const response = await route.fetch();
    const layout = await response.json();
    const general = {
      custom_url: new URL("/web/notice", page.url()).href,
      hide_webview_nav_bar: false,
    };
    layout.screens.push({ id: "notice", type: "webview_screen_kf", general });
    for (const screen of layout.screens) {
      const isPlayer = screen.type === "KiteframePlayerPlugin";
      // Put first, so the notice comes before whatever else the player preloads.
      if (isPlayer) screen.hooks.preload_plugins.unshift({ screen_id: "notice" });
    }
    await route.fulfill({ response, json: layout });
  });
  // The app had read its layout before the route existed; a reload makes it fetch the altered one.
  await page.reload();

  const film = page.getByText("The Elephant Next Door").first();
  await tap(film);
  const close = page.getByTestId("close-button");
  // Polled, since the button may still be moving into its place below the notch.
  await expect.poll(async () => (await close.boundingBox())?.y).toBe(44);
  await tap(close);
  await expect.poll(() => page.locator("iframe").count()).toBe(0);
  // Closing the page also gives up the film, so no player may be left behind it.
  expect(await page.getByTestId("video-modal").count()).toBe(0);

  // The notice comes up again for the same film, this time to be left through its link.
  await tap(film);
  await tap(pageOf(page).getByText("Something calmer"));
  await page.getByText("1. The Green Door").waitFor();
  // The film that the page was shown before plays on in its bar.
  await page.getByTestId("video-modal").getByText("The Elephant Next Door").waitFor();
  expect(errors).toEqual([]);
});

test("a web page or an address of mail in a tab leaves the other tabs in sight", async () => {
  const device = await open("android");
  const { page, tap, errors } = device;
  const addresses = { About: new URL("/web/about", page.url()).href, Mail: "mailto:a@b.example" };
  const links = Object.entries(addresses).map(([title, href]) => ({
    id: title,
    title,
    type: { value: "link" },
    link: { href },
  }));
  await page.route("**/catalogue/genres*", async (route) => {
    const response = await route.fetch();
    const feed = await response.json();
    // Inserted after the first entry, so that one stays in front and the links become the second
    // and third tabs.
    feed.entry.splice(1, 0, ...links);
    await route.fulfill({ response, json: feed });
  });
  await openSection(device, "genres");
  await tap(page.getByRole("tab", { name: "About" }));
  await pageOf(page).getByRole("heading", { name: "About Sunvale" }).waitFor();
  // A tap reaches only what nothing covers.
  await tap(page.getByRole("tab", { name: "Drama" }));
  const film = page.getByText("Nine Letters to Vera");
  await film.waitFor();

  await tap(page.getByRole("tab", { name: "Mail" }));
  // Drama's film has to go first. Otherwise the last wait would be met by the film still on
  // screen, and would not show that Drama opened again.
  await film.waitFor({ state: "detached" });
  await tap(page.getByRole("tab", { name: "Drama" }));
  await film.waitFor();
  expect(errors).toEqual([]);
});
