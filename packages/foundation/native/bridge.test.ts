/*
 * Checks the bridge against a memory host whose platform, native module and page storage each test
 * chooses. The install helper replaces the current host and returns the spy for native events; it
 * has to run before a bridge function, which looks the host up anew at each call.
 */
import type { CommunicationModule, PageStorage } from "@sunvale/host/contract";
import { getHost, installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test, vi } from "vitest";
import { getAppData, getLegacyInitialProps, KITEFRAME_EVENTS, sendKiteframeEvent } from "./bridge";

const CONSTANTS = {
  accountId: "1",
  accountsAccountId: "2",
  broadcasterId: "3",
  bundleIdentifier: "tv.app",
  apiSecretKey: "",
  os_type: "",
  uuid: "device",
  platform: "android",
  countryLocale: "US",
  languageLocale: "en",
};

/**
 * Null constants leave out the whole communication module, which is how a test reaches the
 * missing-module paths.
 */
function install(os: string, constants: Record<string, unknown> | null, page?: PageStorage) {
  const kiteframeEvent = vi.fn();
  const communication: CommunicationModule | undefined = constants
    ? { constants, initialProps: { start: 1 }, kiteframeEvent }
    : undefined;
  installHost({ ...createMemoryHost({ os, isTV: true }), communication, pageStorage: page });
  return kiteframeEvent;
}

test("tells the native side, or fails when there is none", () => {
  const kiteframeEvent = install("android", CONSTANTS);
  sendKiteframeEvent(KITEFRAME_EVENTS.KITEFRAME_READY);
  expect(kiteframeEvent).toHaveBeenCalledWith("kiteframeReady", {});
  expect(getLegacyInitialProps()).toEqual({ start: 1 });

  install("android", null);
  expect(() => sendKiteframeEvent("kiteframeReady")).toThrow(
    "KiteframeCommunicationModule not found",
  );
  expect(getLegacyInitialProps()).toEqual({});
});

test("gives exactly the app's data, or test values when one is missing", () => {
  // Neither extra name is asked for on android, so both are dropped.
  install("android", { ...CONSTANTS, bver: "1", appName: "TV" });
  expect(getAppData()).toEqual(CONSTANTS);

  // One absent name is enough to discard the rest: accountId becomes 667 instead of "1".
  const { apiSecretKey: _, ...incomplete } = CONSTANTS;
  install("android", incomplete);
  expect(getAppData()).toMatchObject({ accountId: 667, bundleIdentifier: "com.kiteframeTest" });
});

test("a web TV keeps its device id across restarts", () => {
  const items = new Map<string, string>();
  const page: PageStorage = {
    getItem: (key) => items.get(key) ?? null,
    setItem: (key, value) => items.set(key, value),
  };
  const start = () => {
    // The spread builds new constants at every start, so only the items map can carry the id over.
    install("samsung_tv", { ...CONSTANTS, bver: "1", store: "samsung" }, page);
    return getAppData().uuid;
  };
  const first = start();
  expect(first).not.toBe("device");
  expect(start()).toBe(first);
  expect(getHost().communication?.constants.uuid).toBe(first);
});
