import type {
  HookReference,
  LayoutScreen,
  PluginConfigurationRecord,
} from "@sunvale/config/formats";
import { ownMember } from "@sunvale/config/values/ownMember";
import { HOOKS_TRANSITION_TYPE, type RunningHook } from "@sunvale/foundation/navigation/hookModel";
import type { TargetScreen } from "@sunvale/foundation/navigation/model";
import type { PluginList, PluginRecord } from "@sunvale/foundation/plugins/model";
import { moduleOperation } from "@sunvale/foundation/plugins/operations";
import type { Rivers } from "@sunvale/foundation/store/model";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { memberOf } from "@sunvale/foundation/values/memberOf";

export interface HookRunOptions {
  targetScreen: TargetScreen | null | undefined;
  rivers: Rivers;
  plugins: PluginList;
  startUpHooksData?: {
    startUpHooks: PluginRecord[] | false;
    setStartUpHooks: (hooks: PluginRecord[] | false) => void;
  };
}

export interface PlannedHook {
  plugin: PluginRecord;
  screen: LayoutScreen;
}

/** A hook that cannot be run, and why; the run goes on without it. */
export interface SkippedHook {
  screenId: string;
  reason: "names no screen of the layout" | "has no plugin";
}

/** The start-up hooks first, then what the target screen lists. */
export function planHooks({
  targetScreen,
  rivers,
  plugins,
  startUpHooks,
}: Omit<HookRunOptions, "startUpHooksData"> & { startUpHooks?: PluginRecord[] | false }): {
  hooks: PlannedHook[];
  skipped: SkippedHook[];
} {
  const hooks: PlannedHook[] = [];
  const skipped: SkippedHook[] = [];

  for (const earlier of startUpHooks || []) {
    // The list dates from the app's first drawing; a fresh configuration may have replaced the plugins' records
    // since.
    const plugin = plugins.find(({ identifier }) => identifier === earlier.identifier) ?? earlier;
    const { identifier, screen_id = identifier } = plugin;
    // The layout needs no screen for a hook that shows nothing, such as the context setter.
    hooks.push({
      plugin,
      screen: ownMember(rivers, screen_id) ?? { id: identifier, type: identifier },
    });
  }
  const listed = targetScreen?.hooks;
  const references: HookReference[] = [
    ...(listed?.preload_plugins ?? []),
    ...(listed?.postload_plugins ?? []),
  ];
  for (const { screen_id: screenId } of references) {
    const screen = ownMember(rivers, screenId);
    const plugin = plugins.find(({ identifier }) => identifier === screen?.type);
    if (screen && plugin) hooks.push({ plugin, screen });
    else
      skipped.push({
        screenId,
        reason: screen ? "has no plugin" : "names no screen of the layout",
      });
  }
  return { hooks, skipped };
}

/** The record that is passed around in one run: a copy, since later runs use the stored record, too. */
export function toRunningHook({ plugin, screen }: PlannedHook, lastHook: boolean): RunningHook {
  return {
    ...plugin,
    screen_id: screen.id,
    id: screen.id,
    home: screen.home === true,
    data: screen.data,
    general: screen.general,
    lastHook,
    isModalHook: () => screen.general?.transition_type === HOOKS_TRANSITION_TYPE.MODAL,
    getModalContainer: () => memberOf(plugin.module, "ModalContainer"),
  };
}

export const isPlayerScreen = (screen: TargetScreen | null | undefined) =>
  screen?.plugin_type === "player" || screen?.screenType === "playable";

/** Plugins that work on an entry just before it plays, the lightest first. */
export function playerHooks(plugins: PluginList): PluginRecord[] {
  const weight = ({ module }: PluginRecord) => Number(memberOf(module, "weight")) || 0;
  return plugins
    .filter(
      ({ module }) => memberOf(module, "hasPlayerHook") === true && moduleOperation(module, "run"),
    )
    .sort((a, b) => weight(a) - weight(b));
}

const runsAtStartUp = ({ plugin }: PluginConfigurationRecord) =>
  Boolean(plugin.script_plugin) &&
  plugin.preload === true &&
  memberOf(plugin.api, "require_startup_execution") === true;

/** Several screens may use the same hook plugin; the layout marks the one to show at start-up. */
function startUpScreenId(identifier: string, rivers: Rivers): string | undefined {
  const drawn = Object.values(rivers).filter(({ type }) => type === identifier);
  const screen =
    drawn.length > 1
      ? drawn.find(({ general }) => getBoolFromConfigValue(general?.startup_execution_hook))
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
