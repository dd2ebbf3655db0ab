/*
 * Compares the style and asset keys in the configuration files with those that the cells'
 * manifests declare. For each kind of device, the manifests of all its listed devices are joined,
 * and a key that none of them has is reported with its plugin's identifier.
 */
import { flattenFields } from "@sunvale/config/manifest/fieldTypes";
import type { DeviceKind } from "@sunvale/config/service/addresses";
import { configurationFiles } from "@sunvale/config/service/service";
import { installHost } from "@sunvale/host/current";
import { DEVICES, type DeviceName } from "@sunvale/host/devices";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test } from "vitest";
import { getManifest as cell1Mobile } from "../mobile/cells/cell-1/manifest";
import { getManifest as cell2Mobile } from "../mobile/cells/cell-2/manifest";
import { getManifest as cell3Mobile } from "../mobile/cells/cell-3/manifest";
import { getManifest as cell1Tv } from "../tv/cells/cell-1/manifest";
import { getManifest as cell2Tv } from "../tv/cells/cell-2/manifest";
import { getManifest as cell3Tv } from "../tv/cells/cell-3/manifest";
import type { CellManifest } from "./cellValues";
import { getManifest as cellInfo } from "./info/manifest";

/**
 * Holds functions and not manifests, because what they return depends on the host installed when
 * they are called.
 */
const MANIFESTS = new Map<string, () => CellManifest>([
  ["cell_1_tv", cell1Tv],
  ["cell_2_tv", cell2Tv],
  ["cell_3_tv", cell3Tv],
  ["cell_info_tv", cellInfo],
  ["cell_1_mobile", cell1Mobile],
  ["cell_2_mobile", cell2Mobile],
  ["cell_3_mobile", cell3Mobile],
  ["cell_info_mobile", cellInfo],
]);

const keysOf = ({ fields, updated_keys = {} }: CellManifest["styles"]) => [
  ...flattenFields(fields).map(({ key }) => key),
  ...Object.keys(updated_keys),
];

// The app ignores keys that it does not know, so nothing else would tell of a misspelt one.
test.each<[DeviceKind, DeviceName[]]>([
  ["tv", ["android_tv", "tvos", "samsung_tv", "lg_tv"]],
  ["mobile", ["android", "ios"]],
  ["tablet", ["android", "ios"]],
])("the cells that ship are configured by keys of their manifests: %s", (kind, devices) => {
  const unknown = Object.values(configurationFiles("", kind).cellStyles).flatMap(
    ({ plugin_identifier, configuration }) => {
      // A manifest may leave out the keys that are meant for other devices.
      const manifests = devices.flatMap((device) => {
        // Must come before the manifest is read on the next line, or that manifest would be the
        // previous device's.
        installHost(createMemoryHost(DEVICES[device]));
        // An identifier that is not in the map adds no manifest, so all style and asset keys of
        // its cell are reported as unknown.
        return MANIFESTS.get(plugin_identifier ?? "")?.() ?? [];
      });
      // The sections are compared separately: a style key placed under `assets` is reported even
      // though the manifest has it under `styles`.
      return (["styles", "assets"] as const).flatMap((section) => {
        const known = new Set(manifests.flatMap((manifest) => keysOf(manifest[section])));
        return Object.keys(configuration[section] ?? {})
          .filter((key) => !known.has(key))
          .map((key) => `${plugin_identifier}: ${key}`);
      });
    },
  );
  // The set drops repeats from cell styles that share a wrong key. Comparing with an empty list
  // makes a failure print the names.
  expect([...new Set(unknown)]).toEqual([]);
});
