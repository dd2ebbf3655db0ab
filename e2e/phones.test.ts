import { screenId } from "@sunvale/config/service/sections";
import { PHRASES } from "@sunvale/demo/catalogue/phrases";
import { expect, test } from "vitest";
import { deviceOpener } from "./device";
import { openSection } from "./sections";
import { playWithThumb } from "./walk";

const open = deviceOpener();

/** Each system has its usual way back: Android has a Back button. */
test.each([
  ["android", "en", "upright", 3],
  ["ios", "he", "upright", 3],
  ["ios", "he", "lying", 6],
  ["android", "he", "tablet", 5],
] as const)("a thumb leads through the whole app and back: %s, %s, %s", async (...phone) => {
  const [name, language, size, columns] = phone;
  const device = await open(name, { language }, { notch: name === "ios", size });
  const { page, tap, back, turn, errors, screenshot } = device;
  const phrases = PHRASES[language];
  const entry = (id: string) => page.getByTestId(id).first();
  const isShown = (screen: Parameters<typeof screenId>[0]) =>
    page.getByTestId(screenId(screen)).first().waitFor();
  const visited = async (screen: string, bar = page.getByTestId("nav_bar_left_icon")) => {
    await screenshot(`thumb-${name}-${size}-${screen}`);
    await (name === "android" ? back() : tap(bar));
  };

  // The heading of a rail opens a grid, whose first row is fully visible above the tabs.
  await tap(phrases.showAll);
  await isShown("collection");
  const poster = entry("the-elephant-next-door");
  await expect.poll(() => poster.locator("xpath=../*").count()).toBe(columns);
  const { y = 0, height = 0 } = (await poster.boundingBox()) ?? {};
  const tabs = page.getByRole("tablist").last();
  expect(y + height).toBeLessThan((await tabs.boundingBox())?.y ?? 0);
  await visited("grid");

  // A series and one of its other seasons.
  await isShown("home");
  await tap(entry("the-lighthouse-shift"));
  await tap(page.getByRole("tab", { name: phrases.season(2) }));
  await entry("the-lighthouse-shift-2-1").waitFor();
  await visited("series");

  // A film with a heart is in the viewer's list.
  await isShown("home");
  const heart = "local_storage_favourites_action_";
  await tap(page.locator(`[data-testid^=${heart}], [aria-label^=${heart}]`).first());
  await openSection(device, "favourites");
  await isShown("favourites");
  await entry("the-lighthouse-shift").waitFor();
  await visited("favourites");

  await isShown("home");
  await openSection(device, "search");
  await tap(page.getByTestId("search_text_area"));
  await page.keyboard.type("lighthouse");
  await entry("the-lighthouse-shift").waitFor();
  // Only closes the keyboard.
  await back();
  await visited("search", page.getByLabel("back"));

  await isShown("home");
  await tap(page.getByTestId("nav_bar_left_icon"));
  await tap(page.getByText(/^(Sign in|התחברות)$/));
  await expect.poll(() => page.getByTestId("user-code").textContent()).toMatch(/^\w{4}-\w{4}$/);
  await visited("sign-in");
  await isShown("account");
  await visited("account");

  // A page of the service opens from its story.
  await isShown("home");
  await tap(entry("beneath-the-singing-ice-story"));
  await page.frameLocator("iframe").getByText(phrases.behind).waitFor();
  await visited("page", page.getByLabel(/close/i).first());

  await openSection(device, "live");
  const channel = await playWithThumb(device, "sunvale-cinema");
  await screenshot(`thumb-${name}-${size}-channel`);
  if (size === "tablet") {
    // The film's details move from beside it to below it.
    await turn("uprightTablet");
    await expect.poll(async () => (await channel.boundingBox())?.width).toBe(768);
  }
  await back();
  // On a phone on its side, where films start in full screen, the first Back only leaves that.
  if (size === "lying") await back();
  await expect
    .poll(async () => (await channel.boundingBox())?.height)
    .toBe(size === "tablet" ? 64 : 60);
  expect(errors).toEqual([]);
});
