/*
 * Nests the context providers of the action plugins around the app and publishes those plugins, by
 * identifier, in `ActionsContext`. The plugin list comes from the store through
 * `ConnectedActionsProvider`. The nesting is composed once, while the published plugins follow the
 * store.
 */
import { attempt } from "@sunvale/foundation/events/attempt";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import type { PluginList, PluginRecord } from "@sunvale/foundation/plugins/model";
import { moduleOperation } from "@sunvale/foundation/plugins/operations";
import { connectToStore } from "@sunvale/foundation/store/connectToStore";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { ActionsContext } from "@sunvale/rendering/actions/actionsContext";
import { PartBoundary } from "@sunvale/rendering/views/PartBoundary";
import { type ComponentType, Fragment, type ReactNode, useMemo, useState } from "react";

type Wrapper = ComponentType<{ children?: ReactNode }>;

const actionPlugins = (plugins: PluginList): PluginRecord[] =>
  Array.from(plugins).filter(({ module }) => memberOf(module, "actionName"));

/** Wraps the app in the providers of all action plugins, the first plugin's outermost. Those that fail are left out. */
const composeProviders = (plugins: PluginList): Wrapper =>
  actionPlugins(plugins).reduceRight<Wrapper>((Inner, { identifier, module }) => {
    // The last plugin is handled first: for A and B, B wraps the `Fragment` and A then wraps B.
    // `wrap` gets the chain built so far, so the provider it returns has to draw `Inner` itself
    // for the rest to appear.
    const wrap = moduleOperation(module, "contextProvider");
    const Outer = attempt(`The provider of "${identifier}"`, () => wrap?.(Inner));
    // Passing `Inner` on unchanged drops this plugin alone; the others keep their places.
    if (!isComponent<{ children?: ReactNode }>(Outer)) return Inner;
    return ({ children }) => (
      <PartBoundary drawnFrom={[]} fallback={<Inner>{children}</Inner>}>
        <Outer>{children}</Outer>
      </PartBoundary>
    );
  }, Fragment);

/** Makes the entry actions reachable from anywhere, and keeps their state for the life of the app. */
export function ActionsProvider({
  plugins,
  children,
}: {
  plugins: PluginList;
  children?: ReactNode;
}) {
  // Held in state because a newly composed component would be a different type to React, which
  // would remount the whole app below and lose its state.
  const [Providers] = useState(() => composeProviders(plugins));
  const value = useMemo(() => {
    const list = Array.from(plugins ?? []);
    // If two plugins share an identifier, the later one is kept.
    return {
      actions: list.length
        ? Object.fromEntries(actionPlugins(list).map((plugin) => [plugin.identifier, plugin]))
        : [],
    };
  }, [plugins]);
  return (
    <ActionsContext.Provider value={value}>
      <Providers>{children}</Providers>
    </ActionsContext.Provider>
  );
}

const ConnectedActionsProvider = connectToStore(({ plugins }) => ({ plugins }))(ActionsProvider);

export const withActionsProvider = <Props extends object>(Component: ComponentType<Props>) =>
  function WithActions(props: Props) {
    return (
      <ConnectedActionsProvider>
        <Component {...props} />
      </ConnectedActionsProvider>
    );
  };
