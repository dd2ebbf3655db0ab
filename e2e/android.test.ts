import { readFile } from "node:fs/promises";
import { createContext, Script } from "node:vm";
import { expect, test } from "vitest";
import { bundleAndroid } from "../scripts/android";

const SCREEN = { width: 1920, height: 1080, scale: 1, fontScale: 1, densityDpi: 160 };
const CONSTANTS = {
  reactNativeVersion: { major: 0, minor: 86, patch: 0 },
  uiMode: "tv",
  Dimensions: { windowPhysicalPixels: SCREEN, screenPhysicalPixels: SCREEN },
};

test("an Android host finds the app in the bundle", async () => {
  const bundle = await bundleAndroid(".cache/android");
  const modules = new Map<string, () => AppRegistry>();
  const host = createContext({
    console,
    performance,
    setTimeout,
    clearTimeout,
    RN$Bridgeless: true,
    RN$registerCallableModule(name: string, get: () => AppRegistry) {
      if (!modules.has(name)) modules.set(name, get);
    },
    __turboModuleProxy: () => silentModule({ getConstants: () => CONSTANTS }),
    nativeFabricUIManager: silentModule({}),
    nativeRuntimeScheduler: silentModule({}),
  });
  new Script("globalThis.global = globalThis").runInContext(host);
  const code = await readFile(bundle, "utf8");
  new Script(code, { filename: bundle }).runInContext(host);
  expect(modules.get("AppRegistry")?.().getAppKeys()).toContain("KiteframeApp");
  // Views registered with one copy of the toolkit are unknown to another.
  expect(code.match(/Tried to register two views with the same name/g)).toHaveLength(1);
});

interface AppRegistry {
  getAppKeys(): string[];
}

/** Has every function that is asked for; those that are not given do nothing. */
function silentModule(given: Record<string, () => unknown>) {
  return new Proxy(given, { get: (functions, name) => functions[String(name)] ?? (() => {}) });
}
