import { getHost } from "@sunvale/host/current";
import type { Move } from "../systemFocus";

type Done = () => void;

/** A registered view: its properties, and the functions by which it is informed. */
export interface RegisteredView {
  readonly isGroup: boolean;
  readonly props: {
    id: string;
    /** The group that a focusable belongs to. */
    groupId?: string;
    /** The group around a group. */
    parentFocusableGroupId?: string;
    /** The member that takes the focus when the group gets it. */
    preferredFocus?: boolean;
    /** The member that takes the focus first. */
    initialFocus?: boolean;
  };
  onRegister?(view: RegisteredView): void;
  onUnregister?(view: RegisteredView): void;
  willReceiveFocus?(move?: Move): void;
  setFocus?(move?: Move, done?: Done): void;
  blur?(move?: Move): void;
  hasReceivedFocus?(view: RegisteredView, move?: Move): void;
  hasLostFocus?(view: RegisteredView, move?: Move): void;
  press?(event: null): void;
}

const outerIdOf = ({ isGroup, props }: RegisteredView) =>
  isGroup ? props.parentFocusableGroupId : props.groupId;

/** Follows the focus that the system of Apple TV moves. */
export function createFocusManager() {
  const focusables = new Map<string, RegisteredView>();
  const groups = new Map<string, RegisteredView>();
  /** All of them, in the order of their registration. */
  const views = new Set<RegisteredView>();
  let currentFocus: string | undefined;
  let requested: string | undefined;

  const getCurrentFocus = () =>
    currentFocus === undefined ? undefined : focusables.get(currentFocus);
  const getGroupById = (id: string | undefined) =>
    id === undefined ? undefined : (groups.get(id) ?? focusables.get(id));

  function setFocus(
    id: string,
    direction?: Move,
    { groupFocusedChanged = false }: { groupFocusedChanged?: boolean } = {},
    callback?: Done,
  ) {
    const previous = getCurrentFocus();
    previous?.blur?.(direction);
    previous?.hasLostFocus?.(previous, direction);
    currentFocus = id;
    const next = getCurrentFocus();
    const group = groupFocusedChanged ? getGroupById(next?.props.groupId) : undefined;
    group?.hasLostFocus?.(group, direction);
    next?.setFocus?.(direction, callback);
    if (requested === id) requested = undefined;
    next?.hasReceivedFocus?.(next, direction);
  }

  function forceFocusOnItem({
    focusableItem,
    callback,
  }: {
    focusableItem: RegisteredView | undefined;
    callback?: Done;
  }) {
    if (!focusableItem) return;
    focusableItem.willReceiveFocus?.();
    setFocus(focusableItem.props.id, undefined, undefined, callback);
  }

  function findInitialFocusable(groupId: string): RegisteredView | undefined {
    const members = [...focusables.values()].filter(({ props }) => props.groupId === groupId);
    if (members.length > 0) return members.find(({ props }) => props.initialFocus);
    for (const { props } of groups.values()) {
      const found =
        props.parentFocusableGroupId === groupId ? findInitialFocusable(props.id) : undefined;
      if (found) return found;
    }
  }

  /** The view that takes the focus when its group gets it. */
  function findPreferred(view: RegisteredView): RegisteredView | undefined {
    // A group may have the id of the screen around it.
    const members = [...views].filter((each) => each !== view && outerIdOf(each) === view.props.id);
    if (members.length === 0) return view;
    const preferred = members.find(({ props }) => props.preferredFocus);
    return preferred?.isGroup ? findPreferred(preferred) : preferred;
  }

  function forceFocusableFocus(groupId: string, itemId: string, callback?: Done) {
    requested = itemId;
    getHost().focusableManager?.forceFocus(groupId, itemId, () => callback?.());
  }

  return {
    register({ id, component }: { id: string; component: RegisteredView }): RegisteredView {
      const registered = component.isGroup ? groups : focusables;
      const replaced = registered.get(id);
      if (replaced) views.delete(replaced);
      registered.set(id, component);
      views.add(component);
      component.onRegister?.(component);
      return component;
    },

    unregister(id: string, { group = false }: { group?: boolean } = {}) {
      const registered = group ? groups : focusables;
      const view = registered.get(id);
      if (!view) return;
      if (!group && currentFocus === id) currentFocus = undefined;
      view.onUnregister?.(view);
      registered.delete(id);
      views.delete(view);
    },

    /** Whether no other view has taken over the id. */
    isRegistered: (id: string, view: RegisteredView) =>
      (view.isGroup ? groups : focusables).get(id) === view,
    getCurrentFocus,
    getGroupById,
    setFocus,
    press: () => getCurrentFocus()?.press?.(null),
    forceFocusOnItem,

    forceFocusOnFocusable({ itemId, callback }: { itemId?: string; callback?: Done }) {
      if (itemId) forceFocusOnItem({ focusableItem: focusables.get(itemId), callback });
    },

    forceFocusOnInitialFocusable({ groupId, callback }: { groupId?: string; callback?: Done }) {
      if (groupId) forceFocusOnItem({ focusableItem: findInitialFocusable(groupId), callback });
    },

    /** Moves the focus to the content of a screen that should start there. */
    setInitialAppFocus({
      groupId,
      initialFocusOnContent,
      callback,
    }: {
      groupId: string;
      initialFocusOnContent: boolean;
      callback?: Done;
    }) {
      const group = initialFocusOnContent ? groups.get(groupId) : undefined;
      const preferred = group && findPreferred(group);
      const outerId = preferred && outerIdOf(preferred);
      if (outerId) forceFocusableFocus(outerId, preferred.props.id, callback);
    },

    /** Asks the system to move its focus. */
    forceFocusableFocus,

    /** The id of the view for which the app asked last, until the system has moved its focus there. */
    getRequested: () => requested,

    setPreferredFocus(groupId: string, itemId: string) {
      getHost().focusableManager?.setPreferredFocus(groupId, itemId);
    },
  };
}

/** The focus of Apple TV; all other televisions use `../focusManager`. */
export const focusManager = createFocusManager();
