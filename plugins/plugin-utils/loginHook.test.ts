import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { beforeEach, expect, test, vi } from "vitest";
import { loginPluginUtils } from "./loginHook";

const RECORD = "present_hook_one_time_finished_version_name_gate";
const { runInBackground } = loginPluginUtils({ pluginId: "login" });

beforeEach(async () => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  await sessionStorage.setItem("version_name", "7.1.3");
});

/** The hook's decision, and whether it checked the sign-in for it. */
async function decide(
  item: unknown,
  {
    isSignedIn = false,
    general = {},
    configuration = { screen_id: "gate", general } as object | null,
  } = {},
) {
  const checkUserAuthenticated = vi.fn(async () => isSignedIn);
  const outcome = await new Promise((resolve) => {
    runInBackground({
      item,
      callback: ({ success, payload }) => resolve(success && payload === item && "goes on"),
      configuration,
      presentUI: () => resolve("shows"),
      checkUserAuthenticated,
    });
  });
  return [outcome, checkUserAuthenticated.mock.calls.length > 0];
}

const film = (extensions?: object, parent?: object) => ({ id: "film", extensions, parent });
const free = { requires_authentication: false };
const paid = { requires_authentication: true };
const series = { extensions: paid };

test.each<[string, unknown, boolean, unknown[]]>([
  ["a free film", film(), false, ["goes on", false]],
  ["a film that needs a sign-in", film(paid), false, ["shows", true]],
  ["the same for who is signed in", film(paid), true, ["goes on", true]],
  ["an episode of a series that needs one", film(undefined, series), false, ["shows", true]],
  ["a free episode of such a series", film(free, series), false, ["goes on", false]],
  ["a screen", { ui_components: [] }, false, ["shows", true]],
  [
    "a screen that says it is free",
    { ui_components: [], extensions: free },
    false,
    ["goes on", false],
  ],
  ["an entry with a screen of its own", { targetScreen: {} }, false, ["shows", true]],
  ["nothing that is known", undefined, false, ["shows", true]],
  ["a film that skips the hook", film({ ...paid, skip_hook: true }), false, ["goes on", false]],
  [
    "a free film whose switches are texts",
    film({ requires_authentication: "false" }),
    false,
    ["goes on", false],
  ],
  [
    "one that is not free",
    film({ requires_authentication: "true", skip_hook: "false" }),
    false,
    ["shows", true],
  ],
])("%s", async (_, item, isSignedIn, expected) => {
  expect(await decide(item, { isSignedIn })).toEqual(expected);
});

test("a hook whose result is refused shows its screen", async () => {
  const presentUI = vi.fn();
  const callback = () => {
    throw new Error("There is no player");
  };
  const checkUserAuthenticated = async () => true;
  const configuration = { screen_id: "gate" };
  for (const item of [film(free), film(paid)]) {
    await runInBackground({ item, callback, configuration, presentUI, checkUserAuthenticated });
  }
  await vi.waitFor(() => expect(presentUI).toHaveBeenCalledTimes(2));
});

test("a hook that cannot decide shows its screen", async () => {
  expect(await decide(film(paid), { configuration: null })).toEqual(["shows", false]);
});

test("a hook that shows once for each version stays away until the app is updated", async () => {
  const general = { show_hook_once: "no" };
  expect(await decide(film(paid), { general })).toEqual(["shows", true]);
  expect(await localStorage.getItem(RECORD, "login")).toBeNull();
  await decide(film({ ...paid, skip_hook: true }), { general });
  expect(await decide(film(paid), { general })).toEqual(["goes on", true]);
  await sessionStorage.setItem("version_name", "7.2.0");
  expect(await decide(film(paid), { general })).toEqual(["shows", true]);
  expect(await localStorage.getItem(RECORD, "login")).toBeNull();
});
