/*
 * Holds the shipped configuration against the code: each component type that a layout names must
 * belong to a registered plugin, and three plugin manifests must have their texts in Spanish and
 * Hebrew. Both tests install a host for the device before they read the configuration.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import { flattenFields } from "@sunvale/config/manifest/fieldTypes";
import type { DeviceKind } from "@sunvale/config/service/addresses";
import { configurationFiles } from "@sunvale/config/service/service";
import { appStore } from "@sunvale/foundation/store/appStore";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { getManifest as heartManifest } from "@sunvale/plugins/favourites/manifest";
import { getManifest as playNextManifest } from "@sunvale/plugins/player/play-next/manifest";
import { expect, test } from "vitest";
import { getManifest as playButtonManifest } from "../plugins/navigationAction/manifest";
import { appPlugins } from "./appPlugins";
import { createOrvoApp } from "./createOrvoApp";
import { loadMobileParts } from "./mobileParts";

// Outside the tests, whose time is limited: a busy machine needs long to load so much code.
await loadMobileParts();

/**
 * Lists a component's type before those of its children, at any depth: a "group" that holds a
 * "list" gives ["group", "list"]. A missing list gives an empty one, which ends the recursion.
 */
const typesOf = (components: UIComponentRecord[] | null | undefined): string[] =>
  (components ?? []).flatMap(({ component_type, ui_components }) => [
    component_type,
    ...typesOf(ui_components),
  ]);

test.each<[DeviceKind, isTV: boolean]>([
  ["tv", true],
  ["mobile", false],
  ["tablet", false],
])("all components of the layout that ships have a plugin: %s", (device, isTV) => {
  installHost(createMemoryHost({ os: "android", isTV }));
  createOrvoApp({ plugins: appPlugins() });
  const known = appStore.get("plugins").map(({ identifier }) => identifier);
  const { layout } = configurationFiles("", device);
  const types = Object.values(layout.screens ?? []).flatMap((screen) =>
    typesOf(screen.ui_components),
  );
  // Without this, a layout with no screens would pass the next check, as an empty list has no
  // unknown types.
  expect(types.length).toBeGreaterThan(10);
  // The set reports a missing type once, however many screens use it.
  expect([...new Set(types)].filter((type) => !known.includes(type))).toEqual([]);
});

test.each<[DeviceKind, isTV: boolean]>([
  ["tv", true],
  ["mobile", false],
])("buttons and messages have all their texts in each language: %s", (device, isTV) => {
  installHost(createMemoryHost({ os: "android", isTV }));
  const { pluginConfigurations } = configurationFiles("", device);
  const manifests = [heartManifest(), playButtonManifest(), playNextManifest()];
  const missing = manifests.flatMap(({ identifier, localizations }) => {
    const record = pluginConfigurations.find(({ plugin }) => plugin.identifier === identifier);
    // Object() turns a missing configuration into an empty object. Its localizations are then
    // undefined, so the destructuring throws and the test fails.
    const { es, he } = Object(record?.configuration_json).localizations;
    const keys = flattenFields(localizations?.fields ?? []).map(({ key }) => key);
    // A key counts as missing if either language lacks it; the text itself is not looked at.
    return keys.filter((key) => !(key in es && key in he));
  });
  expect(missing).toEqual([]);
});
