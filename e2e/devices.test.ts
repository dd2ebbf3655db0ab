import { expect, test } from "vitest";
import { type DeviceName, deviceOpener } from "./device";

const open = deviceOpener();

test.each<DeviceName>(["android_tv", "android", "ios", "tvos", "samsung_tv", "lg_tv", "web"])(
  "the app lives as %s, and asks for that device's feeds",
  async (name) => {
    const { page, service, errors, screenshot } = await open(name);
    await expect
      .poll(() => service.requests.map(({ context }) => context.platform))
      .toContain(name);
    await page.getByText("Home", { exact: true }).first().waitFor();
    await screenshot(`alive-${name}`);
    expect(errors).toEqual([]);
  },
);

test.each(["en", "he"])(
  "a television's layout fits a smaller window whole in %s",
  async (language) => {
    const { page } = await open("android_tv", { language });
    await page.setViewportSize({ width: 1280, height: 720 });
    const box = await page.locator("#root").boundingBox();
    expect(box).toMatchObject({ x: 0, y: 0, width: 1280, height: 720 });
  },
);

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
