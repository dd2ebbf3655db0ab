import type { PluginRecord } from "@sunvale/foundation/plugins/model";

/** The core plugins first; a plugin of the app gives way to the core one of the same identifier. */
export function mergePlugins(core: PluginRecord[], own: PluginRecord[]): PluginRecord[] {
  const known = new Set(core.map(({ identifier }) => identifier));
  return [...core, ...own.filter(({ identifier }) => !known.has(identifier))];
}
