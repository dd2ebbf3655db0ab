import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test } from "vitest";
import { getAppAsset, getAppStyle, getAppStylesColor, mergeStyles } from "./appStyles";

beforeEach(() => installHost(createMemoryHost({ os: "android", isTV: true })));

test.each([
  ["android", true, "tv_app_background"],
  ["samsung_tv", false, "app_background_image_1080p"],
  ["lg_tv", false, "bgImage"],
  ["ios", true, "app_background_image"],
])("on %s (television: %s) the app's background is kept as %s", (os, isTV, key) => {
  installHost(createMemoryHost({ os, isTV }));
  const remoteConfigurations = { assets: { universal: { [key]: "https://image" } } };
  expect(getAppAsset("APP_BACKGROUND_IMAGE", remoteConfigurations)).toBe("https://image");
});

test("styles for televisions hide the universal ones", () => {
  const universal = { header_primary_text: { color: "#fff" } };
  expect(getAppStyle("MAIN_TEXT", { universal })).toEqual({ color: "#fff" });
  expect(getAppStyle("MAIN_TEXT", { universal, tv: {} })).toBeUndefined();
  expect(getAppStyle("NO_SUCH_STYLE", { universal })).toBeUndefined();
});

test("colours come with the alpha last", () => {
  const styles = { a: { color: "#80112233" }, b: { color: "rgba(1, 2, 3, 1)" } };
  const colors = ["a", "b", "none"].map((key) => getAppStylesColor(key, styles));
  expect(colors).toEqual(["#11223380", "rgba(1, 2, 3, 1)", ""]);
});

test("an override counts unless it is missing", () => {
  const merged = mergeStyles(
    { size: 4, color: "red", font: "a" },
    { size: 0, color: null, font: "" },
  );
  expect(merged).toEqual({ size: 0, color: "red", font: "" });
});
