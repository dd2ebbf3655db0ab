import { addSink, removeSink } from "@sunvale/foundation/logging/glintCore";
import { ContextKeysManager } from "@sunvale/foundation/storage/contextKeysManager";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { afterEach, expect, onTestFinished, test, vi } from "vitest";
import { describeError } from "../../plugin-utils/failures";
import { whenAccountDeleted } from "../../plugin-utils/signOutPort";
import { getLoginProtocol } from "../protocol";
import {
  after,
  createModel,
  refusal,
  signedToken,
  signIn,
  startTelevision,
} from "../testing/signIn";
import { getDevicePin, getDeviceToken, logout, refreshToken } from "./service";

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const NAMESPACES = ["kiteframe-login-flow", "orvo_login_plugin_oauth_tv_2_0", "offers"];
const stored = () => Promise.all(NAMESPACES.map((name) => localStorage.getAllItems(name)));

test("a sign-out fails on a device that keeps the tokens", async () => {
  const { host } = startTelevision();
  const model = await signIn();
  vi.spyOn(host.localStorage, "removeItem").mockResolvedValue(false);
  await expect(logout(model)).rejects.toThrow("not removed");
});

test("a viewer signs in with a code, and out again, and nothing of it is logged or left", async () => {
  const logged: unknown[] = [];
  addSink("test", (record) => logged.push(record));
  const { answer, requests } = startTelevision();
  const model = await createModel({ scopes: "films, profile ,email" });
  const { deviceId } = model;
  const access_token = signedToken({ sub: "viewer-7", user_id: "viewer-7" });

  answer("device", { device_code: "dev1ce", user_code: "WDJB-MJHT", interval: 5 });
  expect(await getDevicePin(model)).toMatchObject({ user_code: "WDJB-MJHT" });
  const pending = "authorization_pending";
  const storage_keys = { offers: { plan: "gold" } };
  const tokens = { access_token, refresh_token: "r3fresh", expires_in: 3600 };
  answer(
    "token",
    refusal(pending),
    { error: pending },
    { ...tokens, error: false, extensions: { storage_keys } },
  );
  for (const status of [400, undefined]) {
    const failure = await getDeviceToken(model, "dev1ce").catch(describeError);
    expect(failure).toMatchObject({ code: pending, ...(status && { status }) });
  }
  expect(await getDeviceToken(model, "dev1ce")).toBe(access_token);

  expect(requests.map(({ body }) => body)).toMatchObject([
    { deviceId, client_id: "sunvale-tv", scope: "films profile email" },
    ...Array(3).fill({
      grant_type: "urn:ietf:params:oauth:grant-type:device_code",
      device_code: "dev1ce",
      client_id: "sunvale-tv",
    }),
  ]);
  const [login, mirror, offers] = await stored();
  const known = { access_token, user_id: "viewer-7", deviceId, auth_provider: "oauth2" };
  expect(login).toMatchObject(known);
  expect(login).not.toHaveProperty("device_code");
  expect(mirror).toMatchObject({ ...known, overrided_namespace: "kiteframe-login-flow" });
  expect(offers).toEqual({ plan: "gold" });

  requests.length = 0;
  await logout(model);
  expect(requests).toEqual([
    {
      name: "logout",
      body: {
        access_token,
        token: access_token,
        token_type_hint: "access_token",
        client_id: "sunvale-tv",
      },
    },
  ]);
  expect(await stored()).toEqual([{}, {}, {}]);
  const token = "kiteframe-login-flow.access_token";
  expect(await ContextKeysManager.instance.getKey(token)).toBeNull();

  removeSink("test");
  expect(logged.length).toBeGreaterThan(20);
  expect(JSON.stringify(logged)).not.toMatch(/e30\.|dev1ce|WDJB|r3fresh|viewer-7/);
});

test.each([
  ["before", 0, 20],
  ["after", 20, 0],
])("a code that arrives %s the tokens of another one leaves nothing", async (_, code, token) => {
  const { answer } = startTelevision();
  const model = await createModel();
  answer("device", after(code, { device_code: "next", user_code: "WDJB", expires_in: 600 }));
  answer("token", after(token, { access_token: "first", refresh_token: "a", expires_in: 3600 }));
  await Promise.all([getDevicePin(model), getDeviceToken(model, "last")]);
  expect(await model.getRefreshData()).toMatchObject({ expires_in: "3600" });
  expect((await stored())[0]).not.toHaveProperty("device_code");
});

const NOW = 1_800_000_000;

test.each<[string, token: string, answer: object, seconds: number | undefined]>([
  ["by its own end", signedToken({ exp: NOW + 600 }), { expires_in: 3600 }, 600],
  ["by its lifetime, also as a text", signedToken({ exp: NOW + 9000 }), { expires_in: "60" }, 60],
  ["by its lifetime when it says nothing", "opaque", { expires_in: 3600 }, 3600],
  ["by its own end when the server names no lifetime", signedToken({ exp: NOW + 9000 }), {}, 9000],
  [
    "after an hour when the clock of the device is ahead of its end",
    signedToken({ exp: NOW - 60 }),
    {},
    3600,
  ],
  ["after an hour when nobody says how long it is good", "opaque", {}, 3600],
  ["after an hour when the server names 0 seconds", "opaque", { expires_in: 0 }, 3600],
  ["never when nothing could renew it either", "opaque", { refresh_token: null }, undefined],
  ["never with 0 seconds either", "opaque", { refresh_token: null, expires_in: 0 }, undefined],
  ["never with -1 seconds either", "opaque", { refresh_token: null, expires_in: -1 }, undefined],
])("a token is to be renewed %s", async (_, access_token, answered, seconds) => {
  vi.useFakeTimers({ toFake: ["Date"], now: NOW * 1000 });
  const { answer } = startTelevision();
  const model = await createModel();
  answer("token", { access_token, refresh_token: "a", ...answered });
  await getDeviceToken(model, "code");
  const { refresh_date_unix_timestamp: date, expires_in } = await model.getRefreshData();
  expect(date && Number(date) - NOW).toBe(seconds);
  // A date further away than the stored lifetime counts as that of a wrong clock.
  expect(Number(expires_in ?? 0)).toBeGreaterThanOrEqual(seconds ?? 0);
});

test("an answer without a token changes nothing, one without a refresh token keeps the old one, and a token may be a number", async () => {
  const { answer } = startTelevision();
  const model = await createModel();
  answer("token", { access_token: "first", refresh_token: "a", expires_in: 1 });
  await getDeviceToken(model, "code");
  answer("refresh", {}, { access_token: 1234567890, expires_in: 1 });
  await expect(refreshToken(model)).rejects.toThrow("no token");
  expect(await model.getAccessToken()).toBe("first");
  await refreshToken(model);
  expect(await model.getRefreshData()).toMatchObject({ refresh_token: "a" });
  expect(await model.getAccessToken()).toBe("1234567890");
});

test("an account is deleted where that is possible, and the device forgets it even if the server fails", async () => {
  const { answer, requests } = startTelevision();
  const signIn = async (url?: string) => {
    answer("token", { access_token: "first", expires_in: 1 });
    await getDeviceToken(await createModel({ deleteAccount: url }), "code");
    requests.length = 0;
    return getLoginProtocol({ auth_provider: "oauth2" });
  };
  const lasting = await signIn();
  expect(lasting.canDeleteAccount()).toBe(false);
  await lasting.deleteAccount();
  expect([requests, await lasting.isLoggedIn()]).toEqual([[], true]);

  // Only with the account is forgotten what the device keeps of its viewer.
  const known: unknown[] = [];
  onTestFinished(whenAccountDeleted(async () => known.push(await stored())));
  const hotelsPage = new Response("<!doctype html><title>Welcome to our network");
  for (const [reply, reason] of [
    [refusal("server_error", 500), "500"],
    [hotelsPage, "page"],
  ] as const) {
    const protocol = await signIn("https://accounts.example/delete");
    expect(protocol.canDeleteAccount()).toBe(true);
    answer("delete", reply);
    await expect(protocol.deleteAccount()).rejects.toThrow(reason);
    expect(requests).toEqual([{ name: "delete", body: {} }]);
    expect(await stored()).toEqual([{}, {}, {}]);
  }
  expect(known).toEqual([]);
  await (await signIn("https://accounts.example/delete")).deleteAccount();
  expect(known).toMatchObject([[{ access_token: "first" }, {}, {}]]);
});
