/*
 * Turns an address into a request for one provider and hands the answer back through a callback.
 * The scheme decides: web addresses go to the built-in feed reader, others to the provider of that
 * name. One engine is kept for the whole module and reused as long as the providers are equal, so
 * the app data it was created with stays in use as well.
 */
import { getPlatform, platformSelect } from "@sunvale/host/platform";
import { dequal } from "dequal/lite";
import { createError } from "../../http/failures";
import { parseQuery, splitUrl } from "../../http/urls";
import { getAppData } from "../../native/bridge";
import { localStorage, sessionStorage } from "../../storage/storage";
import { btoa } from "../../values/base64";
import { reportErrors } from "./errorReporting";
import type { NativeBridge } from "./providerBridge";
import { createRouterForProviders } from "./router";

export interface EngineAnswer {
  /**
   * The address as it was asked for, also when a web address was rewritten for its provider.
   */
  URL: string;
  code: number | string;
  response: unknown;
}

export interface Engine {
  get(url: string, callback: (answer: EngineAnswer) => void): void;
}

interface EngineOptions {
  release: string;
  providers: readonly unknown[];
  nativeBridge: NativeBridge;
}

/** Passes each URL to the provider that its scheme names. Web addresses are read as atom feeds. */
export function createOrvoPipesLibrary({
  release,
  providers,
  nativeBridge,
}: EngineOptions): Engine {
  const router = createRouterForProviders(providers, nativeBridge);
  return {
    get(url, callback) {
      reportErrors(release);
      // The handler's promise is not awaited; the answer arrives only through the callback.
      router.handler(toProviderRequest(url), {
        response: (response) => ({ code: (code) => callback({ URL: url, code, response }) }),
      });
    },
  };
}

function toProviderRequest(url: string) {
  const scheme = /^([a-z][a-z\d+.-]*):/i.exec(url)?.[1]?.toLowerCase();
  // This is thrown before the router is involved, so the callback is not called. Through
  // getPipesAsPromise it becomes a rejection.
  if (!scheme) throw createError(400, `${url} has no scheme, so no provider serves it`);
  // Base64 may contain "+", "/" and "=", hence the percent encoding around it. The router undoes
  // both steps in reverse order.
  return scheme.includes("http")
    ? {
        params: { provider: "kestova" },
        query: { type: "KESTOVA_ATOM_FEED", url: encodeURIComponent(btoa(url)) },
      }
    : { params: { provider: scheme }, query: parseQuery(splitUrl(url)?.query ?? "") };
}

let cached: { providers: readonly unknown[]; engine: Engine } | undefined;

/** The engine for these providers, which is only created again when the list changes. */
export function bootstrapOrvoPipes(providers: readonly unknown[]): Engine {
  // The comparison goes into the members, so a new array with equal providers keeps the engine.
  if (!cached || !dequal(cached.providers, providers)) {
    const engine = createOrvoPipesLibrary({
      providers,
      release: "dev",
      nativeBridge: nativeBridge(),
    });
    cached = { providers, engine };
  }
  return cached.engine;
}

export function resetOrvoPipesAdapterCache(): void {
  cached = undefined;
}

/** Providers of older apps pass in an engine of their own, which is ignored. */
export function setOrvoPipesAdapterCache(_providers: unknown, _engine: unknown): void {}

/**
 * The platform's values come after the app's data and replace members of the same name.
 */
const nativeBridge = (): NativeBridge => ({
  appData: {
    ...getAppData(),
    ...platformSelect<Record<string, unknown>>({
      android: { os_type: "android", os_version: 28, platform: "android" },
      android_tv: { os_type: "android", os_version: 28, platform: "android" },
      ios: { os_type: "ios", platform: "ios" },
      tvos: { os_type: "ios", platform: "ios" },
      default: { platform: getPlatform() },
    }),
  },
  getSessionStoreItem: sessionStorage.getItem,
  setSessionStoreItem: sessionStorage.setItem,
  getAllSessionItems: sessionStorage.getAllItems,
  getLocalStoreItem: localStorage.getItem,
  setLocalStoreItem: localStorage.setItem,
});
