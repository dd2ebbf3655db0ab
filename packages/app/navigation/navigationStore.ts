import type { ModalState } from "@sunvale/foundation/navigation/model";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { createListeners } from "@sunvale/host/listeners";
import { type HookState, IDLE } from "./hooks/hookState";
import type { NavigationAction } from "./navigationActions";
import {
  initialState,
  merge,
  type NavigationLocation,
  type NavigationState,
  navigationReducer,
} from "./navigationState";
import { screensOf } from "./selectors";

export const closedModal: ModalState = { visible: false, screen: null, options: {}, props: {} };

/** The state that decides what the navigator shows. */
export interface NavigationRecord {
  navigation: NavigationState;
  modal: ModalState;
  startUpHooks: PluginRecord[] | false;
  hooks: HookState;
}

export interface NavigationObserver {
  /** Called when another screen replaces the previous one, which is still drawn. */
  onLeave?: (previous: NavigationState, next: NavigationState) => void;
}

/** All series have the same screen, and with it the same route when links open them. */
const isOther = (location: NavigationLocation, previous: NavigationLocation) =>
  location.pathname !== previous.pathname ||
  location.state?.entry?.id !== previous.state?.entry?.id;

export type NavigationStore = ReturnType<typeof createNavigationStore>;

export function createNavigationStore(
  startUpHooks: NavigationRecord["startUpHooks"],
  { onLeave }: NavigationObserver = {},
) {
  let record: NavigationRecord = {
    navigation: initialState,
    modal: closedModal,
    startUpHooks,
    hooks: IDLE,
  };
  const changes = createListeners<void>();

  const update = (change: Partial<NavigationRecord>) => {
    const previous = record;
    record = merge(record, change);
    if (record === previous) return;
    const { navigation } = record;
    if (isOther(navigation.location, previous.navigation.location)) {
      onLeave?.(previous.navigation, navigation);
    }
    changes.send();
  };

  return {
    /** The same record until something changes. */
    get: () => record,
    update,
    dispatch: (action: NavigationAction) =>
      update({ navigation: navigationReducer(record.navigation, action) }),
    /** Returns to the state before the first screen. */
    clearScreens() {
      const { stack, location } = initialState;
      update({ navigation: merge(record.navigation, { stack, location }) });
    },
    subscribe: changes.subscribe,
  };
}

/** What is shown in place of home: a hook with no screen to go back to, or an error. */
export function inPlaceOfHome({ hooks, navigation }: NavigationRecord): "hook" | "error" | null {
  if (hooks.stage === "homeUnavailable") return "error";
  const isEntrance = hooks.stage === "shown" && hooks.leadsHome;
  return isEntrance && screensOf(navigation.stack.mainStack).length < 2 ? "hook" : null;
}
