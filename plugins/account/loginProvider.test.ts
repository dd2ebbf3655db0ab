import { afterEach, expect, test, vi } from "vitest";
import { PLUGIN_ID } from "../login/identity";
import { getLoginProtocol } from "../login/protocol";
import { signIn, startTelevision } from "../login/testing/signIn";
import { LoginProvider } from "./LoginProvider";

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("a component's styles may name the sign-in's screen by a number", async () => {
  const { answer } = startTelevision();
  await signIn();
  answer("refresh", { access_token: "second", refresh_token: "b", expires_in: 3600 });
  const provider = new LoginProvider();
  await provider.prepareProvider({
    styles: { button_1_login_type: "oauth_2_tv", button_1_custom_screen_id: 7 },
    rivers: { 7: { id: "7", type: PLUGIN_ID, data: { auth_provider: "oauth2" } } },
    plugins: [
      { name: "sign-in", identifier: PLUGIN_ID, type: "login", module: { getLoginProtocol } },
    ],
    contentTypes: {},
    debugDummyDataSource: false,
  });
  expect(await provider.isLoggedIn()).toBe(true);
});

test("the account screen waits five seconds at most for a server that is to renew the tokens", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  const { answer } = startTelevision();
  await signIn();
  answer("refresh", new Promise(() => {}));
  const provider = new LoginProvider();
  const screen = { id: "sign-in", type: PLUGIN_ID, data: { auth_provider: "oauth2" } };
  let isKnown = false;
  void provider
    .prepareProvider({
      styles: { button_1_login_type: "oauth_2_tv", button_1_custom_screen_id: screen.id },
      rivers: { [screen.id]: screen },
      plugins: [
        { name: "sign-in", identifier: PLUGIN_ID, type: "login", module: { getLoginProtocol } },
      ],
      contentTypes: {},
      debugDummyDataSource: false,
    })
    .then(() => {
      isKnown = true;
    });
  await vi.advanceTimersByTimeAsync(5000);
  expect([isKnown, await provider.isLoggedIn()]).toEqual([true, true]);
});
