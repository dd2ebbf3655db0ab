import { utilsLogger } from "@sunvale/foundation/logging/loggers";
import { getHost, hasHost } from "@sunvale/host/current";
import type { FocusElement, FocusOptions, FocusScope, FocusTarget } from "../model";
import {
  enter,
  enterBeside,
  findHeirs,
  findWay,
  resolveTarget,
  scopesOf,
  takesFocus,
} from "./focusRules";

type Listener = () => void;

export const focusManagerLogger = utilsLogger.addSubsystem("focusManager");

/** Holds the element that has the focus, and moves it. */
export function createFocusManager() {
  let focused: FocusElement | null = null;
  /** The focused element after it was removed, until another one takes its place. */
  let gone: FocusElement | null = null;
  /** The latest request for the focus that no element could take yet. */
  let request: { target: FocusElement; options: FocusOptions } | null = null;
  /**
   * The id of an element that was removed with its surroundings while it had the focus, and the outer element that
   * keeps the focus until it returns.
   */
  let absence: { id: string; keeper: FocusElement } | null = null;
  const drawn = new Set<FocusElement>();
  /** Callers may ask for an element that is no longer drawn. */
  const removed = new WeakSet<FocusElement>();
  const listeners = new Set<Listener>();

  function hold(element: FocusElement | null) {
    focused = element;
    gone = null;
    request = null;
    absence = null;
  }

  function announce() {
    if (hasHost()) getHost().focusMirror?.(focused?.props.id ?? null);
    for (const listener of [...listeners]) listener();
  }

  /** Each element on the way receives the focus; the last one keeps it. */
  function move(way: readonly FocusElement[], options: FocusOptions) {
    const taker = way.at(-1);
    if (!taker || taker === focused) return;
    const previous = focused;
    const start = previous ? way.indexOf(previous) + 1 : 0;
    const wasDrawn = previous !== gone;
    hold(taker);
    if (wasDrawn) previous?.onBlur(previous, options);
    for (const [index, element] of way.entries()) {
      if (index < start) continue;
      // A listener has moved the focus elsewhere.
      if (focused !== taker) return;
      const outer = way[index - 1]?.getEntrance?.();
      const received = outer ? { initialFocusDirection: outer.initialFocusDirection } : options;
      element.onFocus(element, received);
      if (element !== taker) element.onBlur(element, received);
    }
    if (focused === taker) announce();
  }

  function setFocus(target: FocusTarget | null | undefined, options: FocusOptions = {}) {
    const asked = resolveTarget(target);
    if (!asked || removed.has(asked)) return;
    const way = findWay(asked, options);
    if (way.length > 0) move(way, options);
    else if (!options.direction) request = { target: asked, options };
  }

  /** Moves the focus from an element to the nearest one that can show it, else to the element around it. */
  function bequeath(element: FocusElement): boolean {
    const heirs = [...findHeirs(element)].filter((heir) => drawn.has(heir));
    const keeper = heirs.find((heir) => takesFocus(heir) && holds(heir, element));
    const way = heirs.map((heir) => enter(heir)).find(Boolean) ?? (keeper && [keeper]);
    if (way) move(way, {});
    return way !== undefined;
  }

  function replaceGone() {
    if (!gone) return;
    const lost = gone;
    if (!bequeath(lost)) {
      focusManagerLogger.debug({
        message: "Nothing is left to focus",
        data: { id: lost.props.id },
      });
      hold(null);
      announce();
    } else if (focused && holds(focused, lost)) {
      absence = { id: lost.props.id, keeper: focused };
    }
  }

  function open(opened?: FocusElement) {
    if (request) setFocus(request.target, request.options);
    else if (focused && focused !== gone) move(enter(focused) ?? enterBeside(focused) ?? [], {});
    // The element's list may have given the focus to a later item in the meantime.
    const list = opened?.scope;
    const isBeside = list && focused && [...scopesOf(focused)].includes(list);
    if (isBeside && list.startsWith?.(opened)) setFocus(opened);
  }

  /** The topmost screen: the last drawn element that lies in no other one. */
  const findScreen = () =>
    [...drawn].findLast((element) => ![...scopesOf(element)].some((scope) => scope.element));

  return {
    get focused() {
      return focused;
    },
    isFocused: (id: string) => focused?.props.id === id,
    setFocus,

    /** Replaces the focused element by a new drawing of it, without any events. */
    updateFocusedSilently: hold,

    resetFocus() {
      const previous = focused === gone ? null : focused;
      hold(null);
      previous?.onBlur(previous, {});
      announce();
    },

    /** The system or a pointer has moved the focus to an element. The elements around it receive the focus as well. */
    follow(element: FocusElement, options: FocusOptions = {}) {
      const held = new Set(focused && [focused, ...outerElementsOf(focused)]);
      const entered = outerElementsOf(element).filter((outer) => !held.has(outer));
      move([...entered.reverse(), element], options);
    },

    /** The first element inside another one that can take the focus from a key. */
    findInside: (outer: FocusElement) =>
      [...drawn].find((each) => takesFocus(each) && holds(outer, each) && enter(each, true)),

    setupInitialFocus(target: FocusTarget | null, isForced = false) {
      if (isForced || !focused) setFocus(target ?? findScreen());
    },

    forceFocusOnInitialFocusable(request: { groupId: string; callback?: () => void }) {
      const isInside = (element: FocusElement) =>
        [...scopesOf(element)].some(({ groupId }) => groupId === request.groupId);
      setFocus([...drawn].find((each) => takesFocus(each) && isInside(each)) ?? findScreen());
      request.callback?.();
    },

    /** Calls the listener at each change of the focused element, also when there is none left. */
    subscribe(listener: Listener) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },

    attach(element: FocusElement) {
      drawn.add(element);
      removed.delete(element);
      const { id } = element.props;
      if (gone?.props.id === id) hold(element);
      else if (absence?.id === id && absence.keeper === focused) setFocus(element);
    },

    detach(element: FocusElement) {
      drawn.delete(element);
      removed.add(element);
      if (focused !== element) return;
      gone = element;
      // Its replacement may be drawn in the same turn.
      queueMicrotask(replaceGone);
    },

    /**
     * Call it when an element becomes able to take the focus: a waiting request is tried again, or the focus moves
     * inside.
     */
    open,

    /** Call it when a list has been drawn again, perhaps without the item that had the focus. */
    settle(list: FocusScope) {
      if (gone?.scope === list) replaceGone();
      open();
    },

    /** Call it when an element can no longer take the focus: another one gets it, if there is any. */
    close(element: FocusElement) {
      if (focused === element) bequeath(element);
    },
  };
}

const outerElementsOf = (element: FocusElement) =>
  [...scopesOf(element)].flatMap((scope) => scope.element ?? []);

const holds = (outer: FocusElement, inner: FocusElement) =>
  [...scopesOf(inner)].some(({ element }) => element === outer);

/** The focus of every television except Apple's, whose system has its own. */
export const focusManager = createFocusManager();

export const useFocusManager = () => focusManager;
