import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test, vi } from "vitest";
import { createOrvoStore } from "./createStore";
import { sessionStorage } from "./storage/storage";
import { appStore } from "./store/appStore";
import { LOAD_APP_CONTEXT, loadAppContext, loadAppContextData } from "./store/configuration";

beforeEach(() => installHost(createMemoryHost({ os: "android", isTV: true })));

const MENU = { id: "menu", category: "menu", nav_items: [] };
const LAYOUT = {
  id: "layout-1",
  navigations: [MENU],
  screens: [
    { id: "home", type: "general_content", navigations: [{ id: "menu" }, { id: "unknown" }] },
    { id: "player", type: "KiteframePlayerPlugin" },
  ],
};
const player = () => ({
  name: "Player",
  identifier: "KiteframePlayerPlugin",
  type: "player",
  module: { default: "the player" },
});

test("a layout becomes rivers with their menus and the types of the plugins that draw them", async () => {
  const store = createOrvoStore();
  loadAppContextData(store.dispatch, { plugins: [player()], rivers: LAYOUT });

  const { rivers, plugins, appData } = appStore.get(["rivers", "plugins", "appData"]);
  expect(rivers).toEqual({
    home: {
      id: "home",
      type: "general_content",
      plugin_type: "general_content",
      navigations: [MENU],
    },
    player: { id: "player", type: "KiteframePlayerPlugin", plugin_type: "player" },
  });
  expect(plugins[0]?.module).toBe("the player");
  expect(appData.rivers_configuration_id).toBe("layout-1");
  await vi.waitFor(async () =>
    expect(await sessionStorage.getItem("rivers_configuration_id")).toBe("layout-1"),
  );
});

test("configuration is loaded completely or not at all, and updates listeners once", () => {
  const store = createOrvoStore();
  const listener = vi.fn();
  store.subscribe(listener);
  const broken = Object.assign([], { map: undefined });
  expect(() =>
    loadAppContextData(store.dispatch, { cellStyles: {}, pluginConfigurations: broken }),
  ).toThrow();
  expect(listener).not.toHaveBeenCalled();

  const plugin = { plugin: { identifier: "grid-kf" }, configuration_json: null };
  loadAppContextData(store.dispatch, {
    rivers: LAYOUT,
    contentTypes: undefined,
    pipesEndpoints: {},
    pluginConfigurations: [plugin],
    remoteConfigurations: undefined,
  });
  expect(listener).toHaveBeenCalledTimes(1);
  expect(store.getState()).toMatchObject({
    contentTypes: null,
    pipesEndpoints: null,
    pluginConfigurations: { "grid-kf": plugin },
    remoteConfigurations: {},
  });
});

test("a host's own slice gets its part as it is given", () => {
  const kiosk = (state: unknown = null, { type, payload }: { type: string; payload?: unknown }) =>
    type === "LOAD_KIOSKMODE" ? payload : state;
  const store = createOrvoStore({ additionalReducers: { kioskMode: kiosk } });
  loadAppContextData(store.dispatch, { kioskMode: { floor: 2 } });
  expect(store.getState()).toMatchObject({ kioskMode: { floor: 2 } });
});

test("a fresh copy with the same content changes nothing", () => {
  const store = createOrvoStore();
  const load = () =>
    loadAppContextData(store.dispatch, {
      plugins: [{ ...player(), configuration: { volume: 5 } }],
      rivers: structuredClone(LAYOUT),
    });
  load();
  const before = store.getState();
  load();
  expect(store.getState().rivers).toBe(before.rivers);
  expect(store.getState().plugins).toBe(before.plugins);
});

test("each part has its own load action, and nothing cannot be dispatched", () => {
  expect(LOAD_APP_CONTEXT("pipesEndpoints")).toBe("LOAD_PIPESENDPOINTS");
  expect(loadAppContext("rivers")(LAYOUT)).toMatchObject({
    type: "LOAD_RIVERS",
    meta: { layoutId: "layout-1" },
  });
  const dispatch: (action: unknown) => unknown = createOrvoStore().dispatch;
  expect(() => dispatch(undefined)).toThrow("missing");
});
