import { createOrvoStore } from "@sunvale/foundation/createStore";
import { loadAppContextData } from "@sunvale/foundation/store/configuration";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test, vi } from "vitest";
import { requestHomeFeeds } from "./homeFeeds";

const hooks = { preload_plugins: [{ screen_id: "gate" }] };
const signIn = { name: "signIn", identifier: "sign-in", type: "login", module: {} };
const atStartUp = {
  plugin: {
    identifier: "sign-in",
    script_plugin: true,
    preload: true,
    api: { require_startup_execution: true },
  },
  configuration_json: null,
};

test.each([
  ["at once", {}, [], 1],
  ["by home itself, when a hook runs before it", { hooks }, [], 0],
  ["by home itself, when a hook runs at start-up", {}, [atStartUp], 0],
])("home's first feeds are asked for %s", async (_, more, pluginConfigurations, asked) => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const data = { source: "https://service.example/films" };
  const ui_components = [{ id: "films", component_type: "rail", data }];
  const home = { id: "home", type: "general_content", home: true, ui_components, ...more };
  loadAppContextData(createOrvoStore().dispatch, {
    rivers: { screens: [home, { id: "gate", type: "sign-in" }] },
    plugins: [signIn],
    pluginConfigurations,
  });
  const dispatch = vi.fn();
  await requestHomeFeeds(dispatch);
  expect(dispatch).toHaveBeenCalledTimes(asked);
});
