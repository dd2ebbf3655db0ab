import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { PluginList } from "@sunvale/foundation/plugins/model";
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

export function usePluginScreenHooks(route: string): void {
  const { plugins } = usePickFromState("plugins");
  const registrars = useMemo(() => registrarsFor(route), [route]);
  for (const useScreenHook of screenHooks(plugins)) {
    // biome-ignore lint/correctness/useHookAtTopLevel: the component is made anew when their number changes
    useScreenHook(registrars);
  }
}

const screenHooks = (plugins: PluginList): Operation[] =>
  Array.from(plugins).flatMap(({ module }) => moduleOperation(module, "useScreenHook") ?? []);

function PluginScreenHooks({ route }: { route: string }) {
  usePluginScreenHooks(route);
  return null;
}

/** Lets plugins attach effects that run again at every change of route. */
export function ApplyScreenHooks({ children }: { children?: ReactNode }) {
  const { currentRoute } = useNavigation();
  const { plugins } = usePickFromState("plugins");
  return (
    <>
      {/* The plugins call React hooks, whose number must not change within one component. */}
      <PartBoundary drawnFrom={[currentRoute]} key={screenHooks(plugins).length}>
        <PluginScreenHooks route={currentRoute} />
      </PartBoundary>
      {children}
    </>
  );
}
