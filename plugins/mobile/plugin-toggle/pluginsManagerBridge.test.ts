/*
 * Checks how the bridge finds a plugin's status and handles failures. Each case installs a memory
 * host, with a partial manager or with none, before it calls the bridge, which looks up the
 * current host anew.
 */
import type { PluginsManagerBridge } from "@sunvale/host/contract";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { expect, test } from "vitest";
import { pluginsManagerBridge } from "./pluginsManagerBridge";

const host = (pluginsManager?: Partial<PluginsManagerBridge>) => {
  const memory = createMemoryHost({ os: "android", isTV: false });
  // The key comes after the spread, so calling `host()` without an argument removes the memory
  // host's own manager and brings in the fallback.
  installHost({ ...memory, pluginsManager: pluginsManager as PluginsManagerBridge });
  return memory;
};

test.each<[string, string | undefined, string | undefined, unknown]>([
  ["that the session does not know cannot be switched", undefined, "true", null],
  ["is as the viewer left it", "true", "false", false],
  ["that was never switched is as the session says", "true", undefined, true],
  ["may be known without a status", "null", "true", true],
])("on an older host a plugin %s", async (_, session, local, expected) => {
  const { sessionStorage, localStorage } = host();
  // The plugin's identifier is the namespace in the session's storage, but the key in the local
  // storage.
  if (session) await sessionStorage.setItem("enabled", session, "push");
  if (local) await localStorage.setItem("push", local, "plugin_status");
  expect(await pluginsManagerBridge.isPluginEnabled("push")).toBe(expected);
});

test("a host that cannot answer has no plugin on, and one without a manager switches none", async () => {
  host({ isPluginEnabled: () => Promise.reject(new Error("Gone")) });
  expect(await pluginsManagerBridge.isPluginEnabled("push")).toBe(false);
  // The partial manager has no `enablePlugin`, so the call itself throws and becomes false.
  expect(await pluginsManagerBridge.enablePlugin("push")).toBe(false);
  host();
  await expect(pluginsManagerBridge.enablePlugin("push")).rejects.toThrow(
    "Push Notification bridge is null",
  );
});
