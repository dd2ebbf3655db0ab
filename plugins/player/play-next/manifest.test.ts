/*
 * Builds the manifest for three platforms and checks its field count, its last key, its versions
 * and the countdown text.
 */
import { flattenFields } from "@sunvale/config/manifest/fieldTypes";
import { expect, test } from "vitest";
import { createManifest } from "./manifest";

test.each([
  ["ios_for_kiteframe", 99, "6.7.0", "Up next in"],
  ["web", 99, undefined, "Up next in"],
  ["amazon_fire_tv_for_kiteframe", 17, "9.6.0", undefined],
])("the offer on %s has its %d fields", (platform, count, min_orvo_sdk, message) => {
  const { custom_configuration_fields, ...manifest } = createManifest(platform);
  const keys = flattenFields(custom_configuration_fields).map(({ key }) => key);
  // A set holds a repeated key once, so two fields with one key would miss the count.
  expect(new Set(keys).size).toBe(count);
  expect(keys.at(-1)).toBe("image_thumbnail_key");
  expect(manifest).toMatchObject({ min_orvo_sdk, manifest_version: "8.7.0" });
  // TV manifests have no localizations, hence undefined there.
  expect(manifest.localizations?.fields[0]?.initial_value).toBe(message);
});
