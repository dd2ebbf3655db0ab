import type { PluginsManagerBridge, StorageModule } from "./contract";

/** The namespace in which hosts store the status of their plugins. */
const NAMESPACE = "plugin_status";

/** For hosts without plugins of their own: only stores the requested status. */
export function createPluginsManager(storage: StorageModule): Required<PluginsManagerBridge> {
  const turn = (isEnabled: boolean) => (id: string) =>
    storage.setItem(id, String(isEnabled), NAMESPACE);
  const turnAll = (isEnabled: boolean) => async () => {
    const ids = Object.keys(await storage.getAllItems(NAMESPACE));
    await Promise.all(ids.map(turn(isEnabled)));
    return true;
  };
  return {
    enablePlugin: turn(true),
    disablePlugin: turn(false),
    enableAllPlugins: turnAll(true),
    disableAllPlugins: turnAll(false),
    isPluginEnabled: async (id) => (await storage.getItem(id, NAMESPACE)) !== "false",
  };
}
