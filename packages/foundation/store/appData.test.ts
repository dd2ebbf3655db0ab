import { getHost, installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test, vi } from "vitest";
import { createOrvoStore } from "../createStore";
import { localStorage, sessionStorage } from "../storage/storage";
import { loadAppData, merge, setAppLanguage } from "./appData";

const SESSION = {
  languageCode: '"iw"',
  languageLocale: "iw-IL",
  is_rtl: "true",
  isTabletPortrait: "false",
  version_name: "7.1.10",
};

async function load(os: string, isTV: boolean, session: Record<string, string> = SESSION) {
  installHost(createMemoryHost({ os, isTV }));
  for (const [key, value] of Object.entries(session)) await sessionStorage.setItem(key, value);
  const store = createOrvoStore();
  await store.dispatch(loadAppData());
  return store;
}

test("the session's texts become app data as each device means them", async () => {
  const flags = { is_rtl: true, isTabletPortrait: false, version_name: "7.1.10" };
  const phone = await load("android", false);
  expect(phone.getState().appData).toMatchObject({
    ...flags,
    languageCode: "he",
    languageLocale: "he-IL",
  });
  const tv = await load("android", true);
  expect(tv.getState().appData).toMatchObject({ ...flags, languageCode: "iw" });
  vi.stubGlobal("fetch", async () => Response.json({ jwt: "signed" }));
  const page = await load("web", false);
  vi.unstubAllGlobals();
  expect(page.getState().appData).toMatchObject({
    ...flags,
    languageCode: '"iw"',
    signedDeviceInfoToken: "signed",
  });
});

test("a device token that comes late is taken, although the start does not wait for it", async () => {
  vi.useFakeTimers();
  vi.stubGlobal("fetch", async () => {
    await new Promise((resolve) => setTimeout(resolve, 8000));
    return Response.json({ jwt: "signed" });
  });
  const loading = load("samsung_tv", true);
  await vi.advanceTimersByTimeAsync(5000);
  const store = await loading;
  expect(store.getState().appData).toMatchObject({ version_name: "7.1.10" });
  expect(store.getState().appData.signedDeviceInfoToken).toBeUndefined();
  await vi.advanceTimersByTimeAsync(3000);
  expect(store.getState().appData.signedDeviceInfoToken).toBe("signed");
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test("the language that the viewer chose outlives the start", async () => {
  const store = await load("android", true, { languageCode: "en" });
  await store.dispatch(setAppLanguage("fr"));
  expect(store.getState().appData.languageCode).toBe("fr");

  await sessionStorage.setItem("languageCode", "en");
  const restarted = createOrvoStore();
  await restarted.dispatch(loadAppData());
  expect(restarted.getState().appData.languageCode).toBe("fr");
  expect(await sessionStorage.getItem("languageCode")).toBe("fr");
  expect(await localStorage.getItem("languageCode")).toBe("fr");
});

test("the language that the viewer chose outlives the start when only the session cannot keep it", async () => {
  const store = await load("android", true, {});
  const write = vi.spyOn(getHost().sessionStorage, "setItem").mockRejectedValue(new Error("Full"));
  await store.dispatch(setAppLanguage("fr"));
  write.mockRestore();
  const restarted = createOrvoStore();
  await restarted.dispatch(loadAppData());
  expect(restarted.getState().appData.languageCode).toBe("fr");
});

test("the layout that runs is not renamed by the session's older id", async () => {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  await sessionStorage.setItem("rivers_configuration_id", "old");
  const store = createOrvoStore();
  const loading = store.dispatch(loadAppData());
  store.dispatch(merge({ rivers_configuration_id: "new" }));
  await loading;
  expect(store.getState().appData.rivers_configuration_id).toBe("new");
});
