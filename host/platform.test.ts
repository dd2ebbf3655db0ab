/*
 * Checks the platform functions against a table of devices: each row installs a host with that
 * identity, then compares the platform's name, its family and the questions answered with yes. Web
 * devices count as televisions whatever their flag says; for the others the flag decides.
 */
import { expect, test } from "vitest";
import { installHost } from "./current";
import { createMemoryHost } from "./memory";
import {
  getPlatform,
  isAndroidPlatform,
  isAndroidTVPlatform,
  isApplePlatform,
  isTV,
  isTvOSPlatform,
  isWeb,
  platformSelect,
} from "./platform";

/**
 * The last column of each row has to follow this order, because Object.entries keeps it and
 * toEqual compares position by position.
 */
const QUESTIONS = {
  isTV,
  isWeb,
  isApplePlatform,
  isAndroidPlatform,
  isTvOSPlatform,
  isAndroidTVPlatform,
};

test.each([
  ["ios", false, "ios", "native", ["isApplePlatform"]],
  ["ios", true, "tvos", "native", ["isTV", "isApplePlatform", "isTvOSPlatform"]],
  ["android", false, "android", "native", ["isAndroidPlatform"]],
  ["android", true, "android_tv", "native", ["isTV", "isAndroidPlatform", "isAndroidTVPlatform"]],
  ["web", false, "web", "web", ["isTV", "isWeb"]],
  ["samsung_tv", true, "samsung_tv", "web", ["isTV", "isWeb"]],
  ["lg_tv", false, "lg_tv", "web", ["isTV", "isWeb"]],
  ["amazon", true, "amazon", "", ["isTV"]],
  ["amazon", false, "amazon", "", []],
])("%s with a TV flag of %s is %s", (os, hasTvFlag, platform, family, yes) => {
  installHost(createMemoryHost({ os, isTV: hasTvFlag }));
  expect(getPlatform()).toBe(platform);
  const answers = Object.entries(QUESTIONS).filter(([, ask]) => ask());
  expect(answers.map(([name]) => name)).toEqual(yes);

  const families = { native: "native", web: "web", "": "", default: "other" };
  expect(platformSelect(families)).toBe(family);
  expect(platformSelect({ ...families, [platform]: false })).toBe(false);
  // Null and undefined fall through to the next choice, but 0 and false are values and are
  // returned.
  expect(platformSelect({ [platform]: null, [family]: undefined, default: 0 })).toBe(0);
  expect(platformSelect({ other: 1 })).toBeUndefined();
  expect(platformSelect(null)).toBeUndefined();
});
