/*
 * Drives the television and web variants of the app by random keys, links and a pointer, and
 * follows the result through the id of the focused element. Focus, scrolling and playback settle
 * some time after an input, so most checks poll instead of reading once. Several tests remember an
 * id or a position early on and compare it after going away and back, which makes the order of
 * their steps part of the check.
 */
import { screenId } from "@sunvale/config/service/sections";
import { menu } from "@sunvale/config/service/tv/menu";
import { expect, test } from "vitest";
import { type DeviceName, deviceOpener } from "./device";
import { openSection } from "./sections";
import { move, positionOf, sendLink, walkAtRandom } from "./walk";

const open = deviceOpener();

test.each<[DeviceName, Record<string, string>]>([
  ["samsung_tv", {}],
  ["lg_tv", { language: "he" }],
  ["web", {}],
])("whatever keys are pressed on %s, something has the focus", async (name, parameters) => {
  const device = await open(name, parameters);
  await device.page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  // The result is empty if the focus survived all 700 keys; otherwise it holds the keys up to the
  // loss, to replay them. The name's length is the seed (10 for samsung_tv, 3 for web), so each
  // run presses the same keys.
  expect(await walkAtRandom(device, 700, name.length)).toEqual([]);
  expect(device.errors).toEqual([]);
});

test.each<DeviceName>(["samsung_tv", "tvos"])(
  "a link to a section gives the focus to that section's item in the menu of %s",
  async (name) => {
    const device = await open(name);
    const [home, films] = (["home", "films"] as const).map(
      (section) => menu.nav_items.find(({ data }) => data?.target === screenId(section))?.id,
    );
    await device.page.getByText("Trending now", { exact: true }).waitFor();
    // Home must have the focus before the link is sent, so that the later change can be put down
    // to the link.
    await expect.poll(device.focus).toContain(home);
    await sendLink(device, `sunvale://present?screen_id=${screenId("films")}`);
    await expect.poll(device.focus).toContain(films);
  },
);

test("a pointer leads through the menu", async () => {
  const device = await open("lg_tv");
  const { page, focus, press, screenshot } = device;
  await page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  const films = page.getByText("Films", { exact: true });
  await films.hover();
  await expect.poll(focus).toMatch(/^navbar-item/);
  await screenshot("pointer");
  await films.click();
  const rail = page.getByText("Festival favourites");
  await rail.waitFor();
  // The rail's distance from the top of the window serves as a measure of how far the screen has
  // scrolled.
  const top = async () => (await rail.boundingBox())?.y;
  const atStart = await top();
  // Scrolls the screen down, so that there is a position to come back to.
  for (let row = 0; row < 3; row++) await move(device, "ArrowDown");
  await press("Enter");
  // Waits until the other screen has replaced the rail; an Escape pressed too early would act on
  // this one.
  await rail.waitFor({ state: "detached" });
  await press("Escape");
  await rail.waitFor({ state: "attached" });
  // Any place but the first will do: coming back must not reset the scrolling. Pointing at the
  // menu does so next.
  await expect.poll(top).not.toBe(atStart);
  await page.getByText("Home", { exact: true }).hover();
  await expect.poll(top).toBe(atStart);
  await page.getByRole("img", { name: "Search" }).click();
  await page.getByText("Search films and series").waitFor();
});

test.each([
  { name: "lg_tv", language: "en", width: 1920, rail: "Trending now" },
  { name: "samsung_tv", language: "he", width: 1280, rail: "הכי חם עכשיו" },
  { name: "web", language: "en", width: 1280, rail: "Trending now" },
] as const)("a pointer alone leads to a film and back on $name, in $language", async (row) => {
  const { name, language, width, rail } = row;
  const device = await open(name, { language });
  const { page, press, focus, screenshot } = device;
  // Keeps the screen at 16:9: 1920 gives a height of 1080, and 1280 gives 720.
  await page.setViewportSize({ width, height: (width * 9) / 16 });
  const heading = page.getByText(rail, { exact: true });
  await heading.waitFor();
  const top = async () => (await heading.boundingBox())?.y;

  // The last film of the rail is cut off by the edges of the screen.
  const x = language === "he" ? width * 0.03 : width * 0.97;
  // Heights are also taken from the width: at 1920 the pointer goes from 960 to 998.4, near the
  // lower edge of 1080.
  await page.mouse.move(x, width * 0.5);
  await page.mouse.move(x, width * 0.52);
  await expect.poll(focus).toMatch(/__index:4$/);
  const film = await focus();
  const atStart = await top();
  await screenshot(`pointer-${name}`);
  await page.mouse.click(x, width * 0.52);

  const video = page.locator("video");
  await expect.poll(() => positionOf(video)).toBeGreaterThan(0);
  const isPaused = () => video.evaluate((element: HTMLVideoElement) => element.paused);
  /** Controls that have hidden come back with a click on the film. They may hide just before the button is clicked. */
  const click = async (id: string) => {
    const button = page.getByTestId(`transport-button-${id}`);
    const isClicked = async () => {
      // A missing button means hidden controls. The click lands in the middle of the width and
      // high up, at 240 of 1080 for a width of 1920.
      if ((await button.count()) === 0) await page.mouse.click(width / 2, width / 8);
      // A failed click becomes false instead of an error, so the poll tries again, bringing the
      // controls back first if they are gone.
      return button.click({ timeout: 10_000 }).then(
        () => true,
        () => false,
      );
    };
    await expect.poll(isClicked).toBe(true);
  };
  await click("togglePlayPause");
  await expect.poll(isPaused).toBe(true);
  await click("player-controls-subtitles");
  await page.getByText("Español").first().click();
  await expect.poll(focus).toMatch(/--text-es/);
  await click("language-overlay-close");
  // Nothing presses play here: closing the language overlay has to resume the film by itself.
  await expect.poll(isPaused).toBe(false);
  await click("player-controls-back");
  // Compares with the id noted before the click, so another film of the rail would not pass.
  await expect.poll(focus).toBe(film);

  // The arrows move on from there, and scroll as usual.
  await expect.poll(top).toBeCloseTo(atStart ?? 0, 0);
  // The Hebrew rail runs from right to left, so the arrow to the previous film is the right one
  // there; both lead from index 4 to 3.
  await press(language === "he" ? "ArrowRight" : "ArrowLeft");
  await expect.poll(focus).toMatch(/__index:3$/);
  // The heading has to end up in the upper part of the screen: above 480 of 1080 at a width of
  // 1920, above 320 of 720 at 1280.
  await expect.poll(top).toBeLessThan(width / 4);
  expect(device.errors).toEqual([]);
});

test("a pointer presses genres, the buttons of a film and those of the account", async () => {
  const { page, focus, press } = await open("lg_tv");
  await page.getByText("Genres", { exact: true }).click();
  await page.getByText("Comedy", { exact: true }).click();
  const series = page.getByText("Neighbours from Elsewhere");
  await series.dblclick();
  const heart = page.getByText("Add to my list");
  await heart.click();
  await page.getByText("In my list").waitFor();
  // The text of the button has changed, but the focus must stay on the button that was clicked.
  expect(await focus()).toMatch(/^tv_buttons_button_2/);
  await press("Escape");
  await page.getByText("Account", { exact: true }).click();
  await page.getByText("Sign in", { exact: true }).click();
  await page.getByTestId("user-code").waitFor();
});

test.each<DeviceName>(["android_tv", "samsung_tv", "tvos"])(
  "a section opens with the focus in its content on %s when the menu wants that",
  async (name) => {
    const device = await open(name);
    const { page, focus } = device;
    await page.route("**/layouts/layout.json*", async (route) => {
      const response = await route.fetch();
      // Works on the raw text, so it matches only where no space follows the colon. Each section
      // of the layout that has the setting is switched.
      const layout = (await response.text()).replaceAll(
        '"focus_on_content":false',
        '"focus_on_content":true',
      );
      await route.fulfill({ response, body: layout });
    });
    // Needed for the app to read the layout again, now through the route.
    await page.reload();
    await expect.poll(focus).toMatch(/^tv_buttons_button_1/);
    const atHome = await focus();
    await openSection(device, "films");
    await expect.poll(focus).toMatch(/^tv_buttons_button_1/);
    // The buttons of both sections have ids that begin alike; the comparison shows that the focus
    // is on another one than at home.
    expect(await focus()).not.toBe(atHome);
  },
);
