import { type ScreenName, screenId } from "@sunvale/config/service/sections";
import { titles } from "@sunvale/demo/catalogue/titles";
import { describe, expect, test } from "vitest";
import { type Device, deviceOpener } from "./device";
import { spoil } from "./outage";
import { openSection } from "./sections";
import { marked, move, sendLink } from "./walk";

const open = deviceOpener();

const SCREENS: ScreenName[] = ["home", "films", "entertainment", "week", "details", "genres"];
const SERIES = titles.filter(({ seasons }) => seasons.length > 0);
/** Milliseconds. The configuration may take 30 s, and the rest of the start a few more. */
const LONGEST_START = 40_000;

const link = (host: string, query: Record<string, string>) =>
  `sunvale://${host}?${new URLSearchParams(query)}`;
const openSeries = (id: string) => link("open", { type: "series", id });
const present = (screen: ScreenName, query = {}) =>
  link("present", { screen_id: screenId(screen), ...query });
const unknownScreen = link("present", { screen_id: "somewhere" });
const unknownType = link("open", { type: "poem", id: "1" });
const brokenFeed = link("open", { feed_locator: "/nowhere" });

const shown = async ({ page }: Device): Promise<ScreenName | undefined> => {
  const ids = await page
    .locator("[data-testid]")
    .evaluateAll((elements) => elements.map((element) => element.getAttribute("data-testid")));
  return SCREENS.find((name) => ids.includes(screenId(name)));
};

/** The last event that the app sent to the native host. */
const told = ({ page }: Device) => page.locator("html").getAttribute("data-host-event");

/**
 * The focused element once the focus has settled: a new screen has it as a whole until its first component is drawn.
 */
async function settledFocus({ focus }: Device): Promise<string | null> {
  let last: string | null = null;
  const isSettled = async () => {
    const previous = last;
    last = await focus();
    return last !== null && last === previous && last !== "content";
  };
  await expect.poll(isSettled, { interval: 200 }).toBe(true);
  return last;
}

/** Checks that the screen is shown with one focused element, and reacts to the remote. */
async function expectUsable(device: Device, screen: ScreenName): Promise<void> {
  await expect.poll(() => shown(device)).toBe(screen);
  await expect.poll(() => marked(device)).toBe(1);
  const focused = await settledFocus(device);
  expect(await move(device, "ArrowDown")).not.toBe(focused);
  await expect.poll(() => marked(device)).toBe(1);
  expect(await move(device, "ArrowUp")).toBe(focused);
}

async function start(): Promise<Device> {
  const device = await open("android_tv");
  await device.page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
  return device;
}

test("Back leads from a series to home, and from home out of the app", async () => {
  const device = await start();
  await expectUsable(device, "home");
  await openSection(device, "entertainment");
  await expectUsable(device, "entertainment");
  await move(device, "ArrowDown");
  await device.press("Enter");
  await expectUsable(device, "details");
  await device.press("Escape");
  await expectUsable(device, "entertainment");
  await device.press("Escape");
  await expectUsable(device, "home");
  expect(await told(device)).toBe("kiteframeReady");
  await device.press("Escape");
  await expect.poll(() => told(device)).toBe("moveAppToBackground");
  await expectUsable(device, "home");
});

test("Back leads through ten screens, one by one", async () => {
  const device = await start();
  const opened = SERIES.slice(0, 10).map(({ id }) => id);
  for (const id of opened) {
    await sendLink(device, openSeries(id));
    await expect.poll(() => device.focus()).toContain(id);
  }
  for (const id of opened.toReversed()) {
    await expectUsable(device, "details");
    await move(device, "ArrowDown");
    await expect.poll(() => device.focus()).toContain(id);
    await device.press("Escape");
  }
  await expectUsable(device, "home");
});

describe("a link", () => {
  test.each<[what: string, url: string, screen: ScreenName]>([
    ["that opens a series", openSeries("the-lighthouse-shift"), "details"],
    ["that presents a screen", present("films"), "films"],
    ["to an unknown screen", unknownScreen, "home"],
    ["to an unknown type", unknownType, "home"],
    ["to a feed that fails", brokenFeed, "home"],
    ["that no one answers", "sunvale://nobody?id=1", "home"],
  ])("%s starts the app, and Back leads home", async (_, url, screen) => {
    const device = await open("android_tv", { link: url });
    await expectUsable(device, screen);
    if (screen !== "home") {
      await device.press("Escape");
      await expectUsable(device, "home");
    }
    await device.press("Escape");
    await expect.poll(() => told(device)).toBe("moveAppToBackground");
    expect(device.errors).toEqual([]);
  });

  test("that comes later leads on from the screen on view", async () => {
    const device = await start();
    const steps: [url: string, screen: ScreenName][] = [
      [present("films"), "films"],
      [openSeries("the-lighthouse-shift"), "details"],
      [unknownScreen, "details"],
      [present("week", { isInternalLink: "true" }), "week"],
      [unknownType, "home"],
    ];
    for (const [url, screen] of steps) {
      await sendLink(device, url);
      await expectUsable(device, screen);
    }
  });
});

test("Back gives up on a link whose feed does not come", async () => {
  const device = await start();
  spoil(device, { path: "/catalogue/charts", answer: "silent" });
  await sendLink(device, link("open", { feed_locator: "/catalogue/charts/week" }));
  await expect.poll(() => shown(device)).toBeUndefined();
  await device.press("Escape");
  await expectUsable(device, "home");
});

test("a screen whose code cannot be had leaves a way home, and opens when the network returns", async () => {
  const device = await start();
  const code = "**/assets/Picker-*.js";
  await device.page.route(code, (route) => route.abort());
  await openSection(device, "genres");
  await device.page.getByText("Something went wrong").waitFor();
  // The page may have been built anew since it was opened, so it is loaded anew.
  const loaded = device.page.waitForEvent("load");
  await device.press("Enter");
  await loaded;
  await expectUsable(device, "home");
  await openSection(device, "genres");
  await device.page.getByText("Something went wrong").waitFor();
  await device.page.context().setOffline(true);
  await device.page.unroute(code);
  await device.page.context().setOffline(false);
  await expect.poll(() => shown(device)).toBe("genres");
  await expect.poll(() => move(device, "ArrowDown")).toContain("ScreenPicker");
});

test("the app starts although the service never answers", async () => {
  const device = await start();
  const { page } = device;
  const address = page.url();
  // Unfinished requests would occupy the browser's few connections to the service forever.
  await page.goto("about:blank");
  await page.clock.install();
  spoil(device, { path: "/", answer: "silent" });
  await page.goto(address, { waitUntil: "domcontentloaded" });
  await page.clock.runFor(LONGEST_START);
  await expect.poll(() => shown(device)).toBe("home");
  await openSection(device, "films");
  await expect.poll(() => shown(device)).toBe("films");
  await device.press("Escape");
  await expect.poll(() => shown(device)).toBe("home");
});

test("a phone that starts without a network says so, and shows home once it is back", async () => {
  const device = await open("android");
  const { page } = device;
  await page.context().setOffline(true);
  await page.route("**/*", async (route) => {
    const isPage = ["document", "script", "stylesheet"].includes(route.request().resourceType());
    await (isPage ? route.fulfill({ response: await route.fetch() }) : route.abort());
  });
  await page.reload();
  await page.getByText("You are offline", { exact: true }).waitFor();
  await page.unroute("**/*");
  await page.context().setOffline(false);
  await page.getByText("Trending now").waitFor();
});
