/*
 * Runs the browser host in a real page and checks what an app would notice: identity, storage,
 * keys, dialogs, links and network reports. A host reads the page's address when it is created, so
 * each test puts a query in the address and creates a host, which also stands for a reload. Key,
 * dialog and network tests share the first host, whose key events collect in one list that is
 * emptied before each test. Browser storage is not emptied between tests, so what one test stores
 * is still there for the next.
 */
import { BackHandler } from "react-native";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import type { DialogButton, Host } from "../contract";
import { installHost } from "../current";
import { registerBackHandlerPolyfill } from "./backHandlerPolyfill";
import { createBrowserHost } from "./browserHost";

const address = window.location.href;
/**
 * Changes the address without loading anything, so the browser's storage and the listeners of
 * earlier hosts stay.
 */
const openPage = (query: string): Host => {
  window.history.replaceState(null, "", query);
  return createBrowserHost();
};

/** One page has one host, which listens to its keys. */
const host = openPage("?device=android_tv");
/**
 * Holds "20:1" for the first repeat of key 20 and "20 up" for its release. Only the shared host
 * writes here, so the listeners of other hosts add no duplicates.
 */
const pressed: string[] = [];
host.events.subscribe("onTvKeyDown", ({ keyCode, repeat }) => pressed.push(`${keyCode}:${repeat}`));
host.events.subscribe("onTvKeyUp", ({ keyCode }) => pressed.push(`${keyCode} up`));

beforeEach(() => {
  pressed.length = 0;
});
// The address goes back to the runner's own, since a left-over query would choose the device of
// the next host.
afterEach(() => {
  document.body.replaceChildren();
  document.dir = "ltr";
  window.history.replaceState(null, "", address);
  vi.unstubAllGlobals();
});

// "toaster" is no platform name, so the fallback, an Android TV, answers for it. A language
// without a region, such as "fr", gives an empty country code.
test.each([
  ["?device=ios&language=he-IL", "ios", false, "he_IL", "IL"],
  ["?device=lg_tv&language=zh-Hant-TW", "lg_tv", true, "zh_TW", "TW"],
  ["?device=web&language=es-419", "web", false, "es_419", "419"],
  ["?device=toaster&language=fr", "android", true, "fr", ""],
])("the page at %s is that device", (query, os, isTV, locale, countryCode) => {
  const { identity, localeIdentifier, communication } = openPage(query);
  expect({ identity, localeIdentifier }).toEqual({
    identity: { os, isTV },
    localeIdentifier: locale,
  });
  expect(communication?.constants).toMatchObject({ countryCode });
});

test("the toolkit's BackHandler hears Back until its listener is removed", () => {
  installHost(host);
  registerBackHandlerPolyfill();
  const subscription = BackHandler.addEventListener("hardwareBackPress", () => true);
  // The handler's `true` means that Back was handled. The polyfill compares with `=== true`, so a
  // handler that returns nothing counts as not having handled it.
  expect(host.backHandlers.emit()).toBe(true);
  subscription.remove();
  expect(host.backHandlers.emit()).toBe(false);
});

test("a reload keeps what is stored, but no secrets", async () => {
  const before = openPage("?device=ios&language=en");
  const heard = vi.fn();
  before.localStorage.subscribe(heard);
  await before.localStorage.setItem("plan", "gold", "viewer");
  await before.sessionStorage.setItem("visits", "2", "viewer");
  await before.localStorage.setKeychainItem?.("token", "s3cret", "viewer");
  // Only the first write is reported: neither the session's item nor the keychain's reaches a
  // listener of the local storage.
  expect(heard.mock.calls).toEqual([[{ key: "plan", namespace: "viewer", value: "gold" }]]);

  // Items in this namespace belong to a sign-in. They can be read back while the page lives, but
  // must not reach the browser's storage.
  const signIn = "kiteframe-login-flow";
  await before.localStorage.setItem("access_token", "s3cret", signIn);
  expect(await before.localStorage.getAllItems(signIn)).toEqual({ access_token: "s3cret" });
  // The sign-in server has the app store a token for a shop, too.
  await before.localStorage.setItem("owned_keys", '{"shop":["token"]}', signIn);
  // `owned_keys` has just named this key of "shop" as part of the sign-in, so it is held back like
  // the token above, while "basket" beside it is stored as usual.
  await before.localStorage.setItem("token", "s3cret", "shop");
  await before.localStorage.setItem("basket", "2", "shop");
  expect(await before.localStorage.getAllItems("shop")).toEqual({ token: "s3cret", basket: "2" });

  // The second host shares nothing with the first but the browser's storage, so whatever it finds
  // was really written there.
  const after = openPage("?device=ios&language=he");
  expect(await after.localStorage.getAllItems("viewer")).toEqual({ plan: "gold" });
  expect(await after.localStorage.getAllItems("shop")).toEqual({ basket: "2" });
  expect(await after.sessionStorage.getItem("visits", "viewer")).toBe("2");
  expect(await after.localStorage.getKeychainItem?.("token", "viewer")).toBeNull();
  // Looks through the raw storage of the browser, where a secret would show up under any key or
  // namespace.
  expect(JSON.stringify({ ...localStorage, ...sessionStorage })).not.toContain("s3cret");
  // The device keeps its id over a reload, while the language is written anew at each start and
  // follows the address.
  expect(await after.sessionStorage.getAllItems("kestova.v2")).toMatchObject({
    languageCode: "he",
    uuid: before.communication?.constants.uuid,
  });
});

test("a page hears what another page of the browser stores, but nothing of its sign-in", async () => {
  // A browser reports a change of storage only to other documents of the same origin, so the write
  // has to come from a frame.
  const other = document.createElement("iframe");
  document.body.append(other);
  const heard = vi.fn();
  const page = openPage("?device=web");
  page.localStorage.subscribe(heard);
  // Items lie in the browser's storage under a JSON pair: "plan" of "viewer" has the key
  // `["viewer","plan"]`.
  const store = (namespace: string, key: string, value: string) =>
    other.contentWindow?.localStorage.setItem(JSON.stringify([namespace, key]), value);
  // The sign-in is written first, so if it were reported, it would come before the plan that the
  // test waits for.
  store("kiteframe-login-flow", "access_token", "another viewer's");
  store("viewer", "plan", "silver");
  await vi.waitFor(() => expect(heard).toHaveBeenCalled());
  expect(heard.mock.calls).toEqual([[{ key: "plan", namespace: "viewer", value: "silver" }]]);
  expect(await page.localStorage.getItem("plan", "viewer")).toBe("silver");
});

test("a browser that blocks its storage gets a page that remembers until it is closed", async () => {
  for (const name of ["localStorage", "sessionStorage"] as const) {
    // Reading the property itself throws here, before any method of the storage can be called.
    vi.spyOn(window, name, "get").mockImplementation(() => {
      throw new DOMException("Access is denied for this document.", "SecurityError");
    });
  }
  const page = openPage("?device=web");
  // The host was created while storage was blocked and goes on with its memory. The real storage
  // is needed again for the last check, which shows that nothing was written to it.
  vi.restoreAllMocks();
  await page.localStorage.setItem("plan", "gold", "viewer");
  expect(await page.localStorage.getItem("plan", "viewer")).toBe("gold");
  expect(await page.sessionStorage.getAllItems("kestova.v2")).toMatchObject({
    uuid: page.pageStorage?.getItem("uuid"),
  });
  expect(JSON.stringify({ ...localStorage })).not.toContain("gold");
});

test("a new device whose storage is full starts all the same", async () => {
  // Without a known id, the start has to create one and try to store it. Only the first write
  // fails.
  localStorage.removeItem("uuid");
  vi.spyOn(Storage.prototype, "setItem").mockImplementationOnce(() => {
    throw new DOMException("There is no room.", "QuotaExceededError");
  });
  const page = openPage("?device=web");
  expect(await page.sessionStorage.getItem("uuid", "kestova.v2")).toMatch(/./);
});

test("keys arrive as those of a remote, and do not scroll the page", async () => {
  document.body.innerHTML = '<button style="height: 5000px">Tall</button>';
  const click = vi.fn();
  document.querySelector("button")?.addEventListener("click", click);
  document.querySelector("button")?.focus();
  // The arrow is held for three presses, which count 0, 1 and 2, and is then released once. The
  // letter "a" has no remote code, so it leaves no trace in the list.
  await userEvent.keyboard("{ArrowDown>3/}{Enter}{Escape}a");
  window.dispatchEvent(new KeyboardEvent("keydown", { key: "MediaPlayPause" }));
  window.dispatchEvent(new KeyboardEvent("keyup", { key: "MediaPlayPause" }));
  expect(pressed).toEqual([
    ...["20:0", "20:1", "20:2", "20 up"],
    ...["23:0", "23 up", "4:0", "4 up", "85:0", "85 up"],
  ]);
  // The focused button would take Enter for a click, and the tall page would scroll on the arrow,
  // if the host did not prevent the browser's default.
  expect([window.scrollY, click.mock.calls.length]).toEqual([0, 0]);
});

test("a television gives its keys to the app, and closes it", () => {
  const [registerKey, exit, platformBack] = [vi.fn(), vi.fn(), vi.fn()];
  // One key that the set refuses must not keep the others from being registered.
  registerKey.mockImplementationOnce(() => {
    throw new Error("This remote has no such key");
  });
  vi.stubGlobal("tizen", {
    tvinputdevice: { registerKey },
    application: { getCurrentApplication: () => ({ exit }) },
  });
  const samsung = openPage("?device=samsung_tv");
  expect(registerKey.mock.calls.flat()).toEqual(
    expect.arrayContaining(["MediaPlayPause", "MediaPlay", "MediaPause", "MediaFastForward"]),
  );
  // With the name "Unidentified", the number decides: 10009 and 461 are both Back (4), 415 is Play
  // (126) and 10252 is Play/Pause (85).
  for (const keyCode of [10009, 461, 415, 10252]) {
    for (const type of ["keydown", "keyup"]) {
      window.dispatchEvent(new KeyboardEvent(type, { key: "Unidentified", keyCode }));
    }
  }
  expect(pressed.filter((key) => key.endsWith(":0"))).toEqual(["4:0", "4:0", "126:0", "85:0"]);

  samsung.communication?.kiteframeEvent("moveAppToBackground", {});
  // With the Samsung object gone and LG's in place, the same event has to take the other way out,
  // so each is called once.
  vi.stubGlobal("tizen", undefined);
  vi.stubGlobal("PalmSystem", { platformBack });
  samsung.communication?.kiteframeEvent("moveAppToBackground", {});
  expect([exit, platformBack].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});

test.each(["{Enter}", "{Escape}"])("a text field has its keys until %s leaves it", async (key) => {
  document.body.innerHTML = '<input value="sea" /><input type="checkbox" />';
  const [field, box] = document.querySelectorAll("input");
  field?.focus();
  field?.setSelectionRange(3, 3);
  // From "sea" with the caret at the end, Backspace leaves "se", the arrow moves between the
  // letters, and "l" makes "sle". Backspace is also a Back key, but not while a field is edited.
  await userEvent.keyboard("{Backspace}{ArrowLeft}l");
  expect([field?.value, document.activeElement, pressed]).toEqual(["sle", field, []]);
  await userEvent.keyboard(key);
  // The key that leaves the field is used up by that: the app hears neither its press nor its
  // release.
  expect([document.activeElement, pressed]).toEqual([document.body, []]);
  // A checkbox is an input with nothing to type into, so its arrows go to the app.
  box?.focus();
  await userEvent.keyboard("{ArrowLeft}");
  expect(pressed).toEqual(["21:0", "21 up"]);
});

test.each<[string, string, DialogButton["style"][], string]>([
  ["Enter takes the harmless answer", "{Enter}", ["cancel", "default"], "1"],
  [
    "arrows choose, and stop at the ends",
    "{ArrowLeft}{ArrowLeft}{Enter}",
    ["cancel", "default"],
    "0",
  ],
  ["Back cancels", "{Escape}", ["default", "cancel"], "1"],
  ["Back answers the only choice", "{Escape}", ["default"], "0"],
  ["nothing is destroyed by a quick Enter", "{Enter}", ["destructive", "cancel"], "1"],
])("a dialog and the remote: %s", async (_, keys, styles, expected) => {
  const answer = vi.fn();
  // The press that opens a dialog must not answer it, however long it is held.
  const unsubscribe = host.events.subscribe("onTvKeyDown", ({ repeat }) => {
    if (repeat > 0) return;
    const buttons = styles.map((style, index) => ({
      text: `Choice ${index}`,
      style,
      onPress: () => answer(String(index)),
    }));
    host.dialogs.alert("No connection", "Try again?", buttons);
  });
  await userEvent.keyboard("{Enter>3/}");
  // The listener opens a dialog for any first press, so the closing ArrowUp would open another one
  // if it were still subscribed.
  unsubscribe();
  // The release goes to the receiver of the press, so the app gets "23 up" although the dialog is
  // already open. The repeats go to the dialog, which ignores them for Enter.
  expect([pressed, answer.mock.calls]).toEqual([["23:0", "23 up"], []]);

  await userEvent.keyboard(keys);
  expect(answer.mock.calls).toEqual([[expected]]);
  // The app still has only its two entries: the dialog got the answering press, and so its release
  // too, even though it was closed by then.
  expect([pressed.length, document.querySelector("dialog")]).toEqual([2, null]);
  await userEvent.keyboard("{ArrowUp}");
  expect(pressed.slice(2)).toEqual(["19:0", "19 up"]);
});

test("a dialog that cannot be cancelled waits for one of its buttons", async () => {
  const answer = vi.fn();
  const buttons: DialogButton[] = [{ text: "No", style: "cancel", onPress: answer }];
  host.dialogs.alert("Warning!", "Sure?", buttons, { cancelable: false });
  // Pressed twice because a browser may let a page prevent the closing only once. Not even a
  // "cancel" button is chosen by Back here.
  await userEvent.keyboard("{Escape}{Escape}");
  expect([answer.mock.calls.length, document.querySelector("dialog")?.open]).toEqual([0, true]);
  await userEvent.keyboard("{Enter}");
  expect([answer.mock.calls.length, document.querySelector("dialog")]).toEqual([1, null]);
});

test("links wait for the app, and none runs a script", async () => {
  const page = openPage("?device=web&link=sunvale%3A%2F%2Fpresent%3Fid%3D1");
  // Arrives before anyone subscribes, so it has to wait behind the link from the address.
  window.dispatchEvent(new CustomEvent("openlink", { detail: "sunvale://present?id=2" }));
  const opened = vi.fn();
  page.events.subscribe("handleOpenUrl", ({ url }) => opened(url));
  await expect
    .poll(() => opened.mock.calls.flat())
    .toEqual(["sunvale://present?id=1", "sunvale://present?id=2"]);
  window.dispatchEvent(new CustomEvent("openlink", { detail: "sunvale://present?id=3" }));
  // Once the app listens, a link is passed on at once, so no polling is needed.
  expect(opened).toHaveBeenLastCalledWith("sunvale://present?id=3");

  const open = vi.spyOn(window, "open").mockReturnValue(null);
  // Browsers ignore leading spaces, line breaks and the case of a scheme, so these spellings would
  // run as script too.
  for (const url of ["javascript:alert(1)", " java\nscript:alert(1)", "DATA:text/html,x"]) {
    expect(await page.links.canOpen(url)).toBe(false);
    await expect(page.links.open(url)).rejects.toThrow();
  }
  expect(open).not.toHaveBeenCalled();
});

test("the network counts as reachable when the page's server answers, and is tested only while the page is seen", async () => {
  const reports: unknown[] = [];
  const fetched = vi.fn(async (_address: string) => new Response());
  vi.stubGlobal("fetch", fetched);
  const unsubscribe = host.network.subscribe((report) => reports.push(report));
  // The first report comes before the server has answered, with `null` for reachable; the second
  // follows the answer.
  await expect.poll(() => reports).toHaveLength(2);

  fetched.mockRejectedValue(new TypeError("Failed to fetch"));
  window.dispatchEvent(new Event("online"));
  await expect.poll(() => reports).toHaveLength(3);

  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  fetched.mockClear();
  document.dispatchEvent(new Event("visibilitychange"));
  // That nothing happens cannot be polled for, so the test gives a request time to appear.
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(fetched).not.toHaveBeenCalled();
  hidden.mockRestore();
  document.dispatchEvent(new Event("visibilitychange"));
  await expect.poll(() => fetched.mock.calls.length).toBeGreaterThan(0);

  const onLine = vi.spyOn(navigator, "onLine", "get").mockReturnValue(false);
  window.dispatchEvent(new Event("offline"));
  await expect.poll(() => reports).toHaveLength(4);
  onLine.mockRestore();
  unsubscribe();

  expect(reports).toMatchObject([
    { isConnected: true, isInternetReachable: null },
    { isConnected: true, isInternetReachable: true },
    { isConnected: true, isInternetReachable: false },
    { isConnected: false, isInternetReachable: false, details: {} },
  ]);
  // The calls were cleared above, so these are the requests made since the page was seen again.
  // `new URL` would throw for a relative address.
  const asked = fetched.mock.calls.map(([address]) => new URL(address).origin);
  expect(new Set(asked)).toEqual(new Set([window.location.origin]));
});
