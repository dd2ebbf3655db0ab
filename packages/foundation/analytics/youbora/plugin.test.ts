/*
 * Runs the plugin against a fake vendor library whose mocks record what it is told. A memory host,
 * a registered player manager and the global `kestova` supply the device, the entry and the page's
 * player. The tests make their own plugin but share the mocks, whose calls are therefore cleared
 * before each test.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ContextKeysManager } from "../../storage/contextKeysManager";
import { registerPlayerManager } from "../playerPort";
import { YouboraAnalyticsPlugin } from "./plugin";

const setOptions = vi.fn();
/**
 * The unused parameter gives the recorded calls a type, so that a test can read the adapter from
 * them.
 */
const setAdapter = vi.fn((_: Adapter) => {});
const removeAdapter = vi.fn();
const andBeyond = vi.fn();

class Adapter {
  constructor(readonly player: unknown) {}
  getResource() {
    // The query is there to be removed: the assertions expect the address to end at `.m3u8`.
    return `https://films.example/${this.player}.m3u8?signature=secret`;
  }
}
class Videojs extends Adapter {}
class Shaka extends Adapter {}

const library = {
  Log: { logLevel: 5, Level: { VERBOSE: 1 } },
  Plugin: class {
    setOptions = setOptions;
    setAdapter = setAdapter;
    removeAdapter = removeAdapter;
    getAdapter = () => null;
    infinity = { andBeyond };
  },
  adapters: { Videojs, Shaka },
};
const loadLibrary = vi.fn(async () => library);
const launch = { version_name: "2.0", build_version: "7", orvo_platform: "samsung_tv" };

const setKey = (key: string, value: unknown) =>
  ContextKeysManager.instance.setKey({ key, value, storageLevel: 0 });

/**
 * Makes a film with the guid `g1` active. Only the configuration differs between calls, so a
 * second call changes the choice of adapter but not the title.
 */
function play(configuration: Record<string, unknown>) {
  registerPlayerManager({
    getDuration: () => 10,
    appStateChange: () => {},
    getActivePlayer: () => ({
      getEntry: () => ({ extensions: { guid: "g1" } }),
      getPluginConfiguration: () => configuration,
    }),
  });
}

beforeEach(() => {
  vi.clearAllMocks();
  installHost(createMemoryHost({ os: "samsung_tv", isTV: false }));
});

afterEach(() => {
  registerPlayerManager(undefined);
  // The page's player is global, so it would otherwise still be found by the next test.
  Reflect.deleteProperty(globalThis, "kestova");
});

test("without an account nothing is fetched or sent", async () => {
  const plugin = new YouboraAnalyticsPlugin(loadLibrary);
  await plugin.initialize({});
  await plugin.sendEvent("play", launch);
  expect(loadLibrary).not.toHaveBeenCalled();
});

test("each fact is told when it changes, and the player is followed from load to load", async () => {
  const plugin = new YouboraAnalyticsPlugin(loadLibrary);
  // Not awaited on purpose: `sendEvent` has to wait for the initialization itself.
  void plugin.initialize({ account_code: "a", user_identity_storage_key: "login.user" });
  await setKey("kestova.v2.app_name", "Sunvale");
  await plugin.sendEvent("screen_view", launch);
  // No user is reported here, because the id is still null, as it was at the start, and no title,
  // because no player is active.
  expect(setOptions.mock.calls).toEqual([
    [
      {
        "app.name": "Sunvale",
        "app.releaseVersion": "2.0 (7)",
        "device.name": "Samsung TV",
        "device.code": "Samsung_STV",
      },
    ],
  ]);

  await setKey("login.user", "u1");
  // The text "true" is not the boolean, so this configuration still leads to the Shaka adapter.
  play({ use_legacy_player: "true" });
  Reflect.set(globalThis, "kestova", { player: "first" });
  await plugin.sendEvent("player_play", launch);
  await plugin.sendEvent("player_pause", launch);
  // Two events but one report of each fact: the pause finds the same user and guid as the play
  // before it.
  expect(setOptions.mock.calls.slice(1)).toEqual([
    [{ "user.name": "u1" }],
    [{ "content.title": "g1" }],
  ]);

  play({ use_legacy_player: true });
  Reflect.set(globalThis, "kestova", { player: "second" });
  // A load replaces the adapter although one is attached, which the pause did not do.
  await plugin.sendEvent("player_loaded_video", launch);
  expect(
    setAdapter.mock.calls.map(([adapter]) => [adapter instanceof Shaka, adapter.getResource()]),
  ).toEqual([
    [true, "https://films.example/first.m3u8"],
    [false, "https://films.example/second.m3u8"],
  ]);
  await plugin.sendEvent("player_closed", launch);
  expect(removeAdapter).toHaveBeenCalledOnce();
  // Five events were sent, and only the first started the session.
  expect(andBeyond).toHaveBeenCalledTimes(1);
});

test.each([
  [0, "0"],
  [{ id: 7 }, '{"id":7}'],
  ["", null],
])("a viewer who is stored as %j is reported as %j", async (stored, sent) => {
  const plugin = new YouboraAnalyticsPlugin(loadLibrary);
  // The configuration is kept even without an account, so the user id can be read although no
  // vendor plugin exists.
  await plugin.initialize({ user_identity_storage_key: "login.user" });
  await setKey("login.user", stored);
  expect(await plugin.getUserID()).toBe(sent);
});
