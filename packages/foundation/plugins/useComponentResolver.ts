import { type DependencyList, useMemo } from "react";
import { usePickFromState } from "../store/storeHooks";
import { findComponentByType } from "./lookup";

type Request<Component extends object> = Pick<
  Parameters<typeof findComponentByType<Component>>[0],
  "componentType" | "decorators"
>;

/** The component that draws a type, looked up again only when one of the dependencies changes. */
export function useComponentResolver<Component extends object>(
  { componentType, decorators }: Request<Component>,
  dependencies: DependencyList,
): Component | undefined {
  const { components, plugins } = usePickFromState(["components", "plugins"]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: callers say when to look again
  return useMemo(
    () => findComponentByType({ componentType, decorators, components, plugins }),
    [...dependencies],
  );
}
