import type { PluginRecord } from "@sunvale/foundation/plugins/model";

/** The core plugins come first, and replace the app's plugins with the same identifier. */
export function mergePlugins(core: PluginRecord[], own: PluginRecord[]): PluginRecord[] {
  const known = new Set(core.map(({ identifier }) => identifier));
  return [...core, ...own.filter(({ identifier }) => !known.has(identifier))];
}
