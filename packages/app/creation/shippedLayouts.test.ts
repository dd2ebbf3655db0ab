import type { UIComponentRecord } from "@sunvale/config/formats";
import type { DeviceKind } from "@sunvale/config/service/addresses";
import { configurationFiles } from "@sunvale/config/service/service";
import { appStore } from "@sunvale/foundation/store/appStore";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test } from "vitest";
import { appPlugins } from "./appPlugins";
import { createOrvoApp } from "./createOrvoApp";
import { loadMobileParts } from "./mobileParts";

const typesOf = (components: UIComponentRecord[] | null | undefined): string[] =>
  (components ?? []).flatMap(({ component_type, ui_components }) => [
    component_type,
    ...typesOf(ui_components),
  ]);

test.each<[DeviceKind, isTV: boolean]>([
  ["tv", true],
  ["mobile", false],
  ["tablet", false],
])("all components of the layout that ships have a plugin: %s", async (device, isTV) => {
  installHost(createMemoryHost({ os: "android", isTV }));
  await loadMobileParts();
  createOrvoApp({ plugins: appPlugins() });
  const known = appStore.get("plugins").map(({ identifier }) => identifier);
  const { layout } = configurationFiles("", device);
  const types = Object.values(layout.screens ?? []).flatMap((screen) =>
    typesOf(screen.ui_components),
  );
  expect(types.length).toBeGreaterThan(10);
  expect([...new Set(types)].filter((type) => !known.includes(type))).toEqual([]);
});
