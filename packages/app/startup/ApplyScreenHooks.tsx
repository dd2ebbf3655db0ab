import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { PluginList, PluginRecord } from "@sunvale/foundation/plugins/model";
import { moduleOperation, type Operation } from "@sunvale/foundation/plugins/operations";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { PartBoundary } from "@sunvale/rendering/views/PartBoundary";
import {
  type DependencyList,
  type EffectCallback,
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useMemo,
} from "react";

/** Effects that run again at every change of route. */
const registrarsFor = (route: string) => ({
  useRouteEffect: (effect: EffectCallback, dependencies: DependencyList = []) =>
    // biome-ignore lint/correctness/useExhaustiveDependencies: the plugin names its own dependencies
    useEffect(effect, [route, ...dependencies]),
  useRouteLayoutEffect: (effect: EffectCallback, dependencies: DependencyList = []) =>
    // biome-ignore lint/correctness/useExhaustiveDependencies: the plugin names its own dependencies
    useLayoutEffect(effect, [route, ...dependencies]),
});

/** Runs the screen hooks of all plugins, or of the given ones. */
export function usePluginScreenHooks(route: string, given?: PluginList): void {
  const { plugins } = usePickFromState("plugins");
  const registrars = useMemo(() => registrarsFor(route), [route]);
  for (const useScreenHook of screenHooks(given ?? plugins)) {
    // biome-ignore lint/correctness/useHookAtTopLevel: each plugin has a component of its own
    useScreenHook(registrars);
  }
}

const screenHooks = (plugins: PluginList): Operation[] =>
  Array.from(plugins).flatMap(({ module }) => moduleOperation(module, "useScreenHook") ?? []);

function PluginScreenHook({ route, plugin }: { route: string; plugin: PluginRecord }) {
  usePluginScreenHooks(route, [plugin]);
  return null;
}

/** Lets plugins attach effects that run again at every change of route. */
export function ApplyScreenHooks({ children }: { children?: ReactNode }) {
  const { currentRoute } = useNavigation();
  const { plugins } = usePickFromState("plugins");
  const hooking = Array.from(plugins).filter((plugin) => screenHooks([plugin]).length > 0);
  return (
    <>
      {hooking.map((plugin) => (
        <PartBoundary drawnFrom={[currentRoute]} key={plugin.identifier}>
          <PluginScreenHook plugin={plugin} route={currentRoute} />
        </PartBoundary>
      ))}
      {children}
    </>
  );
}
