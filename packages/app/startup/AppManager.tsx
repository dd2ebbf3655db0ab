/*
 * Wraps a component so that moves between foreground and background reach the store and the
 * listening plugins. `AppManager` subscribes to the host after mounting and passes each reported
 * state through `move`, which starts the plugin chain and dispatches the change together with the
 * state before it.
 */
import type { PluginList, PluginRecord } from "@sunvale/foundation/plugins/model";
import { moduleOperation } from "@sunvale/foundation/plugins/operations";
import { setAppState } from "@sunvale/foundation/store/appState";
import type { StoreDispatch } from "@sunvale/foundation/store/appStore";
import { connectToStore } from "@sunvale/foundation/store/connectToStore";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import type { AppStateName } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { type ComponentType, useEffect, useRef } from "react";

export const APP_STATES = {
  INACTIVE: "inactive",
  ACTIVE: "active",
  BACKGROUND: "background",
} as const;

/** The plugins that follow the app to the background and back, the lightest first. */
export function getAppStatePlugins(plugins: PluginList): PluginRecord[] {
  const weight = ({ module }: PluginRecord) => memberOf(module, "weight");
  // The subtraction gives NaN when a weight is missing, which `|| 0` turns into a tie. The sort
  // works on the filtered copy, so the list passed in keeps its order.
  return Array.from(plugins)
    .filter(({ module }) => memberOf(module, "isAppStateListener") === true)
    .sort((a, b) => Number(weight(a)) - Number(weight(b)) || 0);
}

/** Each listener runs once the one before it has answered with a value; a failure ends the chain. */
export async function sendAppStateToPlugins(
  listeners: PluginRecord[],
  nextState: AppStateName,
  previousAppState: AppStateName,
): Promise<void> {
  for (const { module, configuration } of listeners) {
    try {
      const run = moduleOperation(module, "run");
      // A plugin without `run` gives undefined here and so ends the chain, just like a false
      // answer.
      if (!(await run?.(nextState, configuration, { previousAppState }))) return;
    } catch {
      return;
    }
  }
}

/** Records every move between foreground and background, and tells the plugins. */
export function withAppManager<Props extends object>(Component: ComponentType<Props>) {
  function AppManager(props: Props & { plugins: PluginList; dispatch: StoreDispatch }) {
    const { plugins, dispatch } = props;
    // Keeps the plugins and the state of the first render; later lists do not change who listens.
    const first = useRef({ plugins, state: getHost().appState.current });

    useEffect(() => {
      const listeners = getAppStatePlugins(first.current.plugins);
      let current = first.current.state;
      const move = (next: AppStateName) => {
        const previous = current;
        current = next;
        // Not awaited, so a slow plugin does not hold back the dispatch.
        sendAppStateToPlugins(listeners, next, previous);
        dispatch(
          setAppState({
            isAvailable: true,
            currentState: previous,
            nextState: next,
            eventType: "change",
          }),
        );
      };
      const unsubscribe = getHost().appState.subscribe(move);
      // Announces the starting state as a move to itself, such as `active` to `active`, so that
      // plugins and store hear of it without waiting for a change.
      move(current);
      return unsubscribe;
    }, [dispatch]);

    return <Component {...props} />;
  }
  return connectToStore(({ plugins }) => ({ plugins }))(AppManager);
}
