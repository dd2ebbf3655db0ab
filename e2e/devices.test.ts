import { runtimeConfigurationUrls } from "@sunvale/config/service/addresses";
import { DEVICE_NAMES } from "@sunvale/host/devices";
import { expect, onTestFinished, test } from "vitest";
import { deviceOpener } from "./device";
import { move } from "./walk";

const open = deviceOpener();

test.each(DEVICE_NAMES)("the app lives as %s, and asks for that device's feeds", async (name) => {
  const { page, service, errors, screenshot } = await open(name);
  await expect.poll(() => service.requests.map(({ context }) => context.platform)).toContain(name);
  await page.getByText("Home", { exact: true }).first().waitFor();
  await screenshot(`alive-${name}`);
  expect(errors).toEqual([]);
});

test.each(["en", "he"])(
  "a television's layout fits a smaller window whole in %s",
  async (language) => {
    const { page } = await open("android_tv", { language });
    await page.setViewportSize({ width: 1280, height: 720 });
    const box = await page.locator("#root").boundingBox();
    expect(box).toMatchObject({ x: 0, y: 0, width: 1280, height: 720 });
  },
);

test.each([
  ["en", "ArrowRight"],
  ["he", "ArrowLeft"],
])(
  "a device whose language has no texts is laid out for the first that has: %s",
  async (first, onwards) => {
    const device = await open("android_tv", { language: first === "en" ? "ar" : "de" });
    const { page } = device;
    await page.route(
      `**${runtimeConfigurationUrls("").remote_configurations_url}`,
      async (route) => {
        const response = await route.fetch();
        const { localizations, ...others } = await response.json();
        const ordered = { [first]: localizations[first], ...localizations };
        await route.fulfill({ response, json: { ...others, localizations: ordered } });
      },
    );
    await page.reload();
    await page.locator("[data-focus^=navbar-item]").waitFor({ state: "attached" });
    const leftOf = async (name: string) =>
      (await page.getByText(name, { exact: true }).first().boundingBox())?.x ?? Number.NaN;
    const [home, films] = [await leftOf("Home"), await leftOf("Films")];
    expect(films < home ? "ArrowLeft" : "ArrowRight").toBe(onwards);
    const focused = await device.focus();
    expect(await move(device, onwards)).not.toBe(focused);
  },
);

test("the loading view of a link is centred in a window that was small from the start", async () => {
  const link = "sunvale://open?feed_locator=/catalogue/charts/week";
  const { page, service } = await open("samsung_tv", { link });
  service.faults.push({ path: "/catalogue/charts", answer: "silent" });
  onTestFinished(() => void service.faults.splice(0));
  await page.setViewportSize({ width: 960, height: 540 });
  await page.reload();
  const isCentred = async () => {
    const box = await page.getByRole("progressbar").boundingBox();
    return box && [box.x + box.width / 2, box.y + box.height / 2];
  };
  await expect
    .poll(() => service.requests.some(({ path }) => path.startsWith("/catalogue/charts")))
    .toBe(true);
  await expect.poll(isCentred).toEqual([480, 270]);
});

test("the fonts that native hosts name by file are packaged", async () => {
  const { page } = await open("android_tv");
  const faces = await page.evaluate(async () => {
    const loaded = await Promise.all(
      ["Ubuntu-Medium", "Ubuntu-Bold"].map((family) => document.fonts.load(`16px ${family}`)),
    );
    return loaded.map((matching) => matching.length);
  });
  expect(faces).toEqual([1, 1]);
});
