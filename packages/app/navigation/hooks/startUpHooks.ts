import type { PluginConfigurationRecord } from "@sunvale/config/formats";
import type { PluginList, PluginRecord } from "@sunvale/foundation/plugins/model";
import type { Rivers } from "@sunvale/foundation/store/model";
import { memberOf } from "@sunvale/foundation/values/memberOf";

const runsAtStartUp = ({ plugin }: PluginConfigurationRecord) =>
  Boolean(plugin.script_plugin) &&
  plugin.preload === true &&
  memberOf(plugin.api, "require_startup_execution") === true;

/** Several screens may draw one hook; the layout marks the one that start-up shows. */
function startUpScreenId(identifier: string, rivers: Rivers): string | undefined {
  const drawn = Object.values(rivers).filter(({ type }) => type === identifier);
  const screen =
    drawn.length > 1
      ? drawn.find(({ general }) => general?.startup_execution_hook === true)
      : drawn[0];
  return screen?.id;
}

/** The plugins that must run before the first screen opens. Their records are marked for every later lookup. */
export function getStartUpHooks(
  pluginConfigurations: Record<string, PluginConfigurationRecord> | null | undefined,
  plugins: PluginList,
  rivers: Rivers,
): PluginRecord[] | false {
  const identifiers = Object.values(pluginConfigurations ?? {})
    .filter(runsAtStartUp)
    .map(({ plugin }) => plugin.identifier);
  if (identifiers.length === 0) return false;
  return Array.from(plugins)
    .filter(({ identifier }) => identifiers.includes(identifier))
    .map((plugin) =>
      Object.assign(plugin, {
        screen_id: startUpScreenId(plugin.identifier, rivers),
        call_type: "startup" as const,
      }),
    );
}
