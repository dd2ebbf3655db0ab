import type { LayoutScreen } from "@sunvale/config/formats";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { expect, test, vi } from "vitest";
import { createNavigation, type NavigationSources } from "../navigation";
import { inPlaceOfHome } from "../navigationStore";
import { NOWHERE, river, startNavigation } from "../testing/startNavigation";

const hookPlugin = (module: Record<string, unknown>): PluginRecord => ({
  name: "signIn",
  identifier: "sign-in",
  type: "login",
  module: { isFlowBlocker: () => true, ...module },
});

const withHook = { hooks: { preload_plugins: [{ screen_id: "gate" }] } };

type Finish = (result?: {
  success: boolean;
  error?: unknown;
  payload?: unknown;
  callback?: () => void;
}) => void;

/** Opens a film whose hook shows a screen; `finish` is the callback by which that screen ends the hook. */
function openGuarded({ above = [], gate = {} }: { above?: LayoutScreen[]; gate?: object } = {}) {
  const screens = [river("film", withHook), river("gate", { type: "sign-in", ...gate })];
  const started = startNavigation([hookPlugin({ Component: () => null })], screens);
  const { navigation } = started;
  navigation.launch();
  for (const screen of [...above, river("film", withHook)]) started.go("PUSH", screen);
  const { location } = navigation.getState();
  const shown = navigation.store.get().modal.screen ?? location.state?.entry;
  const finish: Finish = (result) => Reflect.get(Object(shown), "callback")(result);
  return { ...started, finish };
}

test("the target opens once the hook's screen succeeds, and the hook's screen is no place to go back to", () => {
  const { navigation, routes, finish } = openGuarded();
  expect(navigation.getState().location.pathname).toBe("/hooks/gate");
  finish({ success: true });
  finish({ success: false });
  expect(navigation.getState().location.pathname).toBe("/river/home/river/film");
  navigation.goBack(navigation.getState());
  expect(routes()).toEqual(["/river/home"]);
});

test("the target keeps its entry when the hook's screen hands on nothing", () => {
  const { navigation, finish } = openGuarded();
  const { payload } = Object(navigation.getState().location.state?.entry);
  finish({ success: true, payload: {} });
  expect(navigation.getState().location.state?.entry).toEqual(payload);
  expect(payload).toMatchObject({ id: "film" });
});

test.each([
  ["is cancelled", { success: false }],
  ["fails", { success: false, error: new Error("no network") }],
])("a hook's screen that %s leads back to the screen as it was", (_, result) => {
  const { navigation, finish } = openGuarded();
  const [home] = navigation.getState().stack.mainStack;
  finish(result);
  vi.advanceTimersByTime(200);
  expect(navigation.getState().location).toMatchObject({ pathname: "/river/home", key: home?.key });
});

test("a hook whose screen the viewer has left opens nothing any more", () => {
  const { navigation, finish } = openGuarded({ above: [river("series")] });
  navigation.goBack(navigation.getState());
  finish({ success: true });
  expect(navigation.getState().location.pathname).toBe("/river/home/river/series");
});

test.each([
  [
    "the target",
    true,
    ["/river/home", "/river/home/river/film", "/river/home/river/film/river/series"],
  ],
  ["where the viewer came from", false, ["/river/home", "/river/home/river/series"]],
])(
  "what a hook's screen opens lies above %s, however slow the next hook is",
  (_, passes, expected) => {
    let finishSlow: Finish = () => {};
    const slow = (_payload: unknown, callback: Finish) => {
      finishSlow = callback;
    };
    const postload_plugins = [{ screen_id: "slow" }];
    const film = river("film", { hooks: { ...withHook.hooks, postload_plugins } });
    const { navigation, go, routes } = startNavigation(
      [
        hookPlugin({ Component: () => null }),
        { ...hookPlugin({ runInBackground: slow }), identifier: "slow" },
      ],
      [film, river("slow", { type: "slow" })],
    );
    navigation.launch();
    go("PUSH", film);
    const { callback } = Object(navigation.getState().location.state?.entry);
    callback({
      success: true,
      callback: () => navigation.navigate({ item: river("series"), action: "PUSH", options: {} }),
    });
    vi.advanceTimersByTime(1000);
    finishSlow({ success: passes });
    vi.advanceTimersByTime(200);
    expect(routes().filter((route) => !route.startsWith("/hooks"))).toEqual(expected);
  },
);

test("a hook's modal goes with the screen that it was opened from", () => {
  const { navigation, go } = openGuarded({ gate: { general: { transition_type: "modal" } } });
  expect(navigation.store.get().modal.visible).toBe(true);
  go("REPLACE", river("series"));
  expect(navigation.store.get().modal.visible).toBe(false);
});

const broken = () => {
  throw new Error("broken");
};

test.each([
  ["answers without a result", {}, undefined],
  ["cannot say whether it blocks", { isFlowBlocker: broken }, { success: false }],
  ["cannot say whether it is skipped", { skipHook: broken }, { success: true }],
])("a hook that %s refuses its screen", (_, module, result) => {
  const runInBackground = (_: unknown, callback: Finish) => callback(result);
  const { navigation } = startNavigation(
    [hookPlugin({ runInBackground, ...module })],
    [river("film", withHook)],
  );
  navigation.launch();
  const onRefused = vi.fn();
  navigation.navigate({ item: river("film", withHook), action: "PUSH", options: { onRefused } });
  vi.advanceTimersByTime(200);
  expect(onRefused).toHaveBeenCalledOnce();
});

test("a hook that fails in the background keeps the current screen, and calls `onRefused`", () => {
  const runInBackground = (_: unknown, callback: Finish) =>
    callback({ success: false, error: "no" });
  const { navigation, go, routes } = startNavigation(
    [hookPlugin({ runInBackground })],
    [river("film", withHook)],
  );
  navigation.launch();
  go("PUSH", river("series"));
  const onRefused = vi.fn();
  navigation.navigate({ item: river("film", withHook), action: "PUSH", options: { onRefused } });
  vi.advanceTimersByTime(200);
  expect(routes()).toEqual(["/river/home", "/river/home/river/series"]);
  expect(onRefused).toHaveBeenCalledOnce();
});

test.each([
  ["shows its screen, where Back works", { Component: () => null }, 1, "/hooks/gate"],
  ["is skipped when it has none", { isFlowBlocker: undefined }, 10, "/river/home/river/film"],
  ["keeps the film closed when it has none, but blocks", {}, 10, "/river/home"],
])("a hook that stays silent %s", (_, module, seconds, expected) => {
  const { navigation, go } = startNavigation(
    [hookPlugin({ ...module, runInBackground: () => {} })],
    [river("film", withHook)],
  );
  navigation.launch();
  go("PUSH", river("film", withHook));
  vi.advanceTimersByTime(seconds * 1000 - 400);
  expect(navigation.getState().location.pathname).toBe("/river/home");
  vi.advanceTimersByTime(400);
  expect(navigation.getState().location.pathname).toBe(expected);
});

test("a hook that has nothing to run or show on this device keeps nothing closed", () => {
  const { navigation, go } = startNavigation([hookPlugin({})], [river("film", withHook)]);
  navigation.launch();
  go("PUSH", river("film", withHook));
  expect(navigation.getState().location.pathname).toBe("/river/home/river/film");
});

test("a newer navigation is not undone by hooks that end later", () => {
  let finish: Finish = () => {};
  const runInBackground = (_: unknown, callback: Finish) => {
    finish = callback;
  };
  const { navigation, go } = startNavigation(
    [hookPlugin({ runInBackground })],
    [river("film", withHook)],
  );
  navigation.launch();
  go("PUSH", river("film", withHook));
  go("PUSH", river("series"));
  finish({ success: true });
  expect(navigation.getState().location.pathname).toBe("/river/home/river/series");
});

test("a screen that hooks still hold back does not open once the viewer has gone back from home", () => {
  let finish: Finish = () => {};
  const runInBackground = (_: unknown, callback: Finish) => {
    finish = callback;
  };
  const film = river("film", withHook);
  const { navigation, go, routes } = startNavigation([hookPlugin({ runInBackground })], [film]);
  navigation.launch();
  go("PUSH", film);
  navigation.goBack(navigation.getState(), { goHomeIfCannot: false });
  finish({ success: true });
  expect(routes()).toEqual(["/river/home"]);
});

test("Back on a hook's screen gives up the target while the next hook works unseen", () => {
  const slow = vi.fn((_: unknown, _callback: Finish) => {});
  const postload_plugins = [{ screen_id: "slow" }];
  const film = river("film", { hooks: { ...withHook.hooks, postload_plugins } });
  const { navigation, go, routes } = startNavigation(
    [
      hookPlugin({ Component: () => null }),
      { ...hookPlugin({ runInBackground: slow }), identifier: "slow" },
    ],
    [film, river("slow", { type: "slow" })],
  );
  navigation.launch();
  go("PUSH", film);
  const { callback } = Object(navigation.getState().location.state?.entry);
  callback({ success: true });
  expect(navigation.getState().location.pathname).toBe("/hooks/gate");
  callback({ success: false });
  slow.mock.lastCall?.[1]({ success: true });
  expect(routes()).toEqual(["/river/home"]);
});

test("hooks that the viewer gave up on start no others", () => {
  let finish: Finish = () => {};
  const later = vi.fn();
  const first = (_: unknown, callback: Finish) => {
    finish = callback;
  };
  const { navigation, go } = startNavigation(
    [
      hookPlugin({ runInBackground: first }),
      { ...hookPlugin({ runInBackground: later }), identifier: "survey" },
    ],
    [
      river("survey", { type: "survey" }),
      river("film", {
        hooks: { ...withHook.hooks, postload_plugins: [{ screen_id: "survey" }] },
      }),
    ],
  );
  navigation.launch();
  go("PUSH", river("film"));
  go("PUSH", river("series"));
  finish({ success: true });
  expect(later).not.toHaveBeenCalled();
});

test.each([
  ["pushed", {}],
  ["modal", { general: { transition_type: "modal" } }],
])("home whose %s hook refuses says so, until the viewer tries again", (_, gate) => {
  const { navigation } = startNavigation(
    [hookPlugin({ Component: () => null })],
    [river("home", { home: true, ...withHook }), river("gate", { type: "sign-in", ...gate })],
  );
  const { store } = navigation;
  const answer = (success: boolean) => {
    const shown = store.get().modal.screen ?? navigation.getState().location.state?.entry;
    Reflect.get(Object(shown), "callback")({ success });
  };
  navigation.launch();
  expect(inPlaceOfHome(store.get())).toBe("hook");
  answer(false);
  // The provider launches home whenever the stack is empty.
  navigation.launch();
  expect(inPlaceOfHome(store.get())).toBe("error");
  expect(store.get().modal.visible).toBe(false);
  navigation.goHome();
  vi.advanceTimersByTime(200);
  expect(inPlaceOfHome(store.get())).toBe("hook");
  answer(true);
  expect(inPlaceOfHome(store.get())).toBe(null);
  expect(navigation.getState().location.pathname).toBe("/river/home");
});

test("a hook that refuses and asks for a screen that does not exist leads back", () => {
  const { navigation, finish } = openGuarded();
  navigation.navigate({ item: NOWHERE, action: "PUSH", options: {} });
  finish({ success: false });
  expect(navigation.getState().location.pathname).toBe("/hooks/gate");
  vi.advanceTimersByTime(200);
  expect(navigation.getState().location.pathname).toBe("/river/home");
});

interface PlayerHook {
  weight?: number;
  isFlowBlocker?: boolean;
  run: (entry: object, callback: Finish) => void;
}

const FILM = { id: "film", type: { value: "video" } };

/** Opens the film with plugins that work on it just before. */
function playWith(hooks: Record<string, PlayerHook>) {
  const plugins = Object.entries(hooks).map(([name, hook]) => ({
    name,
    identifier: name,
    type: "general",
    module: { hasPlayerHook: true, isFlowBlocker: false, ...hook },
  }));
  const screen = river("player", { type: "player-plugin", plugin_type: "player" });
  const { navigation, go } = startNavigation(plugins, [screen]);
  navigation.setSources({
    ...navigation.getSources(),
    contentTypes: { video: { screen_id: "player", screenType: "player" } },
  });
  navigation.launch();
  go("PUSH", FILM);
  return navigation.getState().location;
}

test("player hooks change a copy of the entry, the lightest first, and cannot keep it from playing", () => {
  const location = playWith({
    resume: {
      weight: 100,
      run: (entry, callback) =>
        callback({
          success: true,
          payload: { ...entry, order: [...Object.keys(entry), "resume"] },
        }),
    },
    ads: {
      run: (entry, callback) =>
        callback({ success: true, payload: Object.assign(entry, { ads: true }) }),
    },
    broken: { weight: 50, run: broken },
    terse: { weight: 60, run: (_, callback) => callback() },
  });
  expect(location).toMatchObject({
    pathname: "/river/home/playable/player",
    state: { entry: { id: "film", ads: true, order: expect.arrayContaining(["ads", "resume"]) } },
  });
  expect(FILM).toEqual({ id: "film", type: { value: "video" } });
});

test.each<[string, PlayerHook["run"]]>([
  ["refuses", (_, callback) => callback({ success: false })],
  ["fails", broken],
])("a film stays closed when a player hook that blocks %s", (_, run) => {
  expect(playWith({ rights: { isFlowBlocker: true, run } }).pathname).toBe("/river/home");
});

/** The navigation of an app whose configuration has "sign-in" run at every start. */
function withStartUpHook(plugin: PluginRecord, screens: LayoutScreen[]) {
  const api = { require_startup_execution: true };
  const sources: NavigationSources = {
    layoutVersion: "v2",
    rivers: Object.fromEntries([river("home", { home: true }), ...screens].map((s) => [s.id, s])),
    plugins: [plugin],
    pluginConfigurations: {
      "sign-in": {
        plugin: { identifier: "sign-in", script_plugin: true, preload: true, api },
        configuration_json: null,
      },
    },
    contentTypes: {},
    isOnline: true,
  };
  const started = createNavigation(sources);
  const stack = () => started.getState().stack.mainStack.map(({ route }) => route);
  const hookData = () => Object(started.getState().location.state?.entry);
  return { started, sources, stack, hookData };
}

test.each([
  ["with a screen of the layout", [river("gate", { type: "sign-in" })], ["/hooks/gate"]],
  ["without one", [], ["/hooks/sign-in"]],
])("a start-up hook %s runs before home opens, and only once", (_, screens, first) => {
  const plugin = hookPlugin({ Component: () => null });
  const { started, stack, hookData } = withStartUpHook(plugin, screens);
  expect(started.store.get().startUpHooks).toEqual([plugin]);
  started.launch();
  expect(stack()).toEqual(first);
  hookData().callback?.({ success: true });
  expect(stack()).toEqual(["/river/home"]);
  expect(started.store.get().startUpHooks).toBe(false);
});

test("a start-up hook runs with the record of the fresh configuration", () => {
  const plugin = hookPlugin({ Component: () => null });
  const { started, sources, stack, hookData } = withStartUpHook(plugin, [
    river("gate", { type: "sign-in" }),
  ]);
  const { home } = sources.rivers;
  started.setSources({
    ...sources,
    rivers: { ...(home && { home }), door: river("door", { type: "sign-in" }) },
    plugins: [{ ...plugin, configuration: { keys: "fresh" } }],
  });
  started.launch();
  expect(stack()).toEqual(["/hooks/door"]);
  expect(hookData().hookPlugin.configuration).toEqual({ keys: "fresh" });
});
