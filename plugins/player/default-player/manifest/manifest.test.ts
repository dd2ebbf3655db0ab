/*
 * Pins down the player's manifest for each platform and the check for missing configuration keys
 * that is built on the reference manifest. The manifest tests pass a platform name directly, while
 * the last test installs a host first, because the expected keys then follow from its system and
 * from whether it is a television.
 */
import { flattenFields } from "@sunvale/config/manifest/fieldTypes";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, it } from "vitest";
import { manifestConfig } from "./manifest";
import { findMissingKeys } from "./useValidatePlayerConfig";

const manifestOf = (platform: string) => manifestConfig({ platform, version: "1.2.3" });

/**
 * Leaves out custom_configuration_fields, which repeats keys of styles and general and would break
 * the uniqueness check below.
 */
const fieldsOf = (platform: string) => {
  const { general, styles, localizations, hooks } = manifestOf(platform);
  return [general, styles, localizations, hooks].flatMap(({ fields }) => flattenFields(fields));
};

it.each([
  ["ios_for_kiteframe", 135, "mobile", "6.7.0"],
  ["android_for_kiteframe", 137, "mobile", "9.6.0"],
  ["android_tv_for_kiteframe", 112, "tv", "9.6.0"],
  ["amazon_fire_tv_for_kiteframe", 112, "tv", "9.6.0"],
  ["tvos_for_kiteframe", 73, "tv", "6.7.0"],
  ["samsung_tv", 112, "tv", "4.0.0"],
  ["lg_tv", 111, "tv", "4.0.0"],
])("gives the player on %s its %d fields", (platform, count, target, min_orvo_sdk) => {
  const keys = fieldsOf(platform).map(({ key }) => key);
  expect(keys).toHaveLength(count);
  // Equal sizes prove that no key occurs twice across the four sections.
  expect(new Set(keys).size).toBe(count);
  expect(manifestOf(platform)).toMatchObject({
    platform,
    targets: [target],
    min_orvo_sdk,
    manifest_version: "1.2.3",
    dependency_version: "1.2.3",
  });
});

it("looks different on televisions, also where the key is the same", () => {
  const defaultOf = (platform: string, wanted: string) =>
    fieldsOf(platform).find(({ key }) => key === wanted)?.initial_value;
  expect(defaultOf("android_for_kiteframe", "overlay_color")).toBe("rgba(0, 0, 0, 0)");
  expect(defaultOf("lg_tv", "overlay_color")).toBe("rgba(17, 17, 17, 0.5)");
  expect(defaultOf("android_for_kiteframe", "scrub_progress")).toBe("rgba(4, 207, 153, 1)");
  expect(defaultOf("tvos_for_kiteframe", "scrub_progress")).toBe("rgba(254, 20, 72, 1)");
});

// A condition names its field together with the section, as in "styles/use_video_modal". The copy
// in the other section therefore needs its own prefix, or its conditions would point at the
// originals.
it("repeats styles and general fields in one section, where their conditions find them", () => {
  const { styles, custom_configuration_fields } = manifestOf("ios_for_kiteframe");
  const conditionsIn = (fields: Parameters<typeof flattenFields>[0]) =>
    flattenFields(fields).find(({ key }) => key === "docked_player_title_color")
      ?.conditional_fields;
  const both = (section: string) =>
    ["use_video_modal", "docked_player_title"].map((key) => ({
      key: `${section}/${key}`,
      condition_value: true,
    }));
  expect(conditionsIn(styles.fields)).toEqual(both("styles"));
  expect(conditionsIn(custom_configuration_fields)).toEqual(both("custom_configuration_fields"));
});

it.each([
  // The nine groups of televisions, the audio player and its direction
  ["ios", true, 63 + 5 + 1, "tv_os_video_player_title_font_size"],
  ["android", false, 117 + 5 + 5 + 2, "message_locked"],
])("misses each key of the configuration once (%s, on a TV: %s)", (os, isTV, count, key) => {
  // Has to come before findMissingKeys: the reference has 69 keys for iOS on a television and 129
  // for Android elsewhere.
  installHost(createMemoryHost({ os, isTV }));
  const missing = findMissingKeys({});
  expect(new Set(missing).size).toBe(count);
  expect(missing).toHaveLength(count);
  expect(missing).toContain(key);
  // Null values are enough, since a key counts as present whatever its value. Removing one key
  // must then bring back exactly that one.
  const configuration = Object.fromEntries(missing.map((each) => [each, null]));
  delete configuration[key];
  expect(findMissingKeys(configuration)).toEqual([key]);
});
