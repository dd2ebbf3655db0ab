import type { ModalState } from "@sunvale/foundation/navigation/model";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import type { NavigationAction } from "./navigationActions";
import { initialState, merge, type NavigationState, navigationReducer } from "./navigationState";

export const closedModal: ModalState = { visible: false, screen: null, options: {}, props: {} };

/** Everything that decides what the navigator shows. */
export interface NavigationRecord {
  navigation: NavigationState;
  modal: ModalState;
  startUpHooks: PluginRecord[] | false;
  /** There is no home screen, or its hooks do not let it open. */
  isHomeUnavailable: boolean;
}

export type NavigationStore = ReturnType<typeof createNavigationStore>;

export function createNavigationStore(
  startUpHooks: NavigationRecord["startUpHooks"],
  { onLeave = () => {} }: { onLeave?: () => void } = {},
) {
  let record: NavigationRecord = {
    navigation: initialState,
    modal: closedModal,
    startUpHooks,
    isHomeUnavailable: false,
  };
  const listeners = new Set<() => void>();

  const update = (change: Partial<NavigationRecord>) => {
    const previous = record;
    record = merge(record, change);
    if (record === previous) return;
    if (record.navigation.location.pathname !== previous.navigation.location.pathname) onLeave();
    for (const listener of [...listeners]) listener();
  };

  return {
    /** The same record until something changes. */
    get: () => record,
    update,
    dispatch: (action: NavigationAction) =>
      update({ navigation: navigationReducer(record.navigation, action) }),
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
}

/** Hook screens are on the stack, but nothing to go back to. */
export const screensOf = ({ stack }: NavigationState) =>
  stack.mainStack.filter(({ route }) => !route.includes("/hooks"));
