/*
 * Tests how `createOrvoApp` fills the shared `appStore` with plugins, components and
 * configurations, and how `renderOrvoApp` fails. A memory host is installed before the app is
 * created, so that the code sees an Android television.
 */
import type { PluginConfigurationRecord } from "@sunvale/config/formats";
import { exportPlugin } from "@sunvale/foundation/plugins/pluginTypes";
import { appStore } from "@sunvale/foundation/store/appStore";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test } from "vitest";
import { createOrvoApp, renderOrvoApp } from "./createOrvoApp";

test("the device's own plugins come first, and take the place of the app's", () => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  // Three separate objects, because `toBe` and `toContain` compare by identity.
  const [ownGrid, ownMenu, extra] = [{}, {}, {}];
  createOrvoApp({
    plugins: [
      exportPlugin("gridKf", ownGrid, "ui_component", "grid-kf"),
      exportPlugin("topMenuBarTv", ownMenu, "menu", "top_menu_bar_tv"),
      exportPlugin("extra", extra, "ui_component", "extra"),
    ],
  });
  const { plugins, components } = appStore.get(["plugins", "components"]);
  const modules = plugins.map(({ module }) => module);
  expect(modules.at(-1)).toBe(extra);
  expect(modules).not.toContain(ownGrid);
  expect(modules).not.toContain(ownMenu);
  // A given `ui_component` is listed by name even if its plugin record lost its place: `ownGrid`
  // is here but not in `plugins`. The menu has another type and is left out.
  expect(components).toEqual({ gridKf: ownGrid, extra });
});

// Text that is valid JSON is parsed, other text stays as it is, and null remains null.
test.each<[string, PluginConfigurationRecord["configuration_json"], unknown]>([
  ["JSON text", '{"size":2}', { size: 2 }],
  ["a record", { size: 2 }, { size: 2 }],
  ["other text", "size: 2", "size: 2"],
  ["nothing", null, null],
])("a plugin is configured by %s", (_, configuration_json, configuration) => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  // Two records for one identifier: the first has to win.
  const pluginConfigurations = [
    { plugin: { identifier: "extra" }, configuration_json },
    { plugin: { identifier: "extra" }, configuration_json: "a later record" },
  ];
  createOrvoApp({ plugins: [exportPlugin("extra", {}, "general", "extra")], pluginConfigurations });
  expect(appStore.get("plugins").at(-1)).toMatchObject({ configuration });
});

test("an app without a host's registry is an error, not an empty screen", () => {
  const App = () => null;
  expect(() => renderOrvoApp({ App })).toThrow("app registry");
  // The registry is absent here as well, so this also shows that a missing `App` is reported
  // first.
  expect(() => renderOrvoApp({})).toThrow("No App Component provided, nothing to render");
});
