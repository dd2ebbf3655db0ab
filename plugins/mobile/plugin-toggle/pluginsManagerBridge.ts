import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { fromStoredText } from "@sunvale/foundation/storage/storedText";
import type { PluginsManagerBridge } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";

const refuse = () => Promise.reject(new Error("Push Notification bridge is null"));

/** For hosts whose plugins cannot be switched. */
const FALLBACK: PluginsManagerBridge = {
  enablePlugin: refuse,
  disablePlugin: refuse,
  enableAllPlugins: refuse,
  disableAllPlugins: refuse,
};

const getManager = () => getHost().pluginsManager ?? FALLBACK;

/** Returns false when the call itself throws; a rejected promise is passed on. */
async function attempt(run: (manager: PluginsManagerBridge) => Promise<unknown>): Promise<unknown> {
  let answer: Promise<unknown>;
  try {
    answer = run(getManager());
  } catch {
    return false;
  }
  return answer;
}

const SUPPORTED = "enabled";
const STATUS = "plugin_status";

/** The status on older hosts: the session's storage holds the initial one, the local storage the viewer's choice. */
async function readStatus(id: string): Promise<unknown> {
  const session = await sessionStorage.getAllItems(id);
  if (!Object.hasOwn(session, SUPPORTED)) return null;
  return (await localStorage.getItem(id, STATUS)) ?? fromStoredText(session[SUPPORTED]);
}

/** Switches plugins of the native host, and tells whether they are on. */
export const pluginsManagerBridge = {
  enablePlugin: (id: string) => attempt((manager) => manager.enablePlugin(id)),
  disablePlugin: (id: string) => attempt((manager) => manager.disablePlugin(id)),
  enableAllPlugins: (options: unknown) => getManager().enableAllPlugins(options),
  disableAllPlugins: (options: unknown) => getManager().disableAllPlugins(options),
  isPluginSupportToggleLogic: (id: string) => sessionStorage.getItem(SUPPORTED, id),
  /** Null for a plugin that cannot be switched. */
  async isPluginEnabled(id: string): Promise<unknown> {
    const manager = getManager();
    if (!manager.isPluginEnabled) return readStatus(id);
    try {
      return await manager.isPluginEnabled(id);
    } catch {
      return false;
    }
  },
};
