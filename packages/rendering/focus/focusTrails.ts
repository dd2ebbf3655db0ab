import type { FocusElement, FocusStep } from "../model";
import { scopesOf } from "./focusRules";

/** The element that holds the screen; the menu outside it stays when the screen changes. */
export const CONTENT_ID = "content";

interface ScreenChange {
  from: string;
  to: string;
  /** The screens to which the viewer may still go back. */
  kept: readonly string[];
}

export const isInContent = (element: FocusElement): boolean =>
  [...scopesOf(element)].some((scope) => scope.element?.props.id === CONTENT_ID);

interface Trail {
  steps: FocusStep[];
  /** A pointer moved the focus there, so the lists did not scroll to it. */
  isPointed: boolean;
}

const NO_TRAIL: Trail = { steps: [], isPointed: false };

/** The focused item in each list around an element, the outermost list first. */
const trailOf = (element: FocusElement): FocusStep[] =>
  isInContent(element)
    ? [...scopesOf(element)].flatMap((scope) => scope.getStep?.() ?? []).reverse()
    : [];

/** Remembers the focused item when the viewer leaves a screen, and returns the focus to it when they come back. */
export function createFocusTrails() {
  const trails = new Map<string, Trail>();
  let opened = NO_TRAIL;
  let current = NO_TRAIL;
  let hasMovedOn = false;

  const isComingBack = () => !hasMovedOn && current.steps.length > 0;

  const mark = (focused: FocusElement | null, isPointed = false): void => {
    if (focused) opened = { steps: trailOf(focused), isPointed };
    // The screen to which the viewer returns is not drawn yet.
    else opened = isComingBack() ? current : NO_TRAIL;
  };

  return {
    /** Call it when the viewer asks for another screen: the focus may move on before that screen opens. */
    mark,

    /** Call it before the open screen is removed for a while. It then returns as it does when the viewer comes back. */
    keep(focused: FocusElement | null, isPointed = false): void {
      mark(focused, isPointed);
      current = opened;
      hasMovedOn = false;
    },

    change({ from, to, kept }: ScreenChange): void {
      trails.set(from, opened);
      for (const key of trails.keys()) if (!kept.includes(key)) trails.delete(key);
      current = trails.get(to) ?? NO_TRAIL;
      hasMovedOn = false;
    },

    /**
     * Whether the viewer has returned to a screen and not moved the focus yet. Until then lists jump to their place
     * without an animation.
     */
    isComingBack,

    /** Whether the viewer has moved the focus on the open screen. */
    hasMovedOn: () => hasMovedOn,

    isBackAtPointer: () => isComingBack() && current.isPointed,

    /**
     * The item that had the focus in a list of the screen to which the viewer returns. A screen inside another one has
     * lists with the same ids: `outer` is the number of those around this list.
     */
    stepIn: (listId: string, outer = 0): FocusStep | undefined =>
      isComingBack() ? current.steps.filter((step) => step.listId === listId)[outer] : undefined,

    end(): void {
      hasMovedOn = true;
    },
  };
}

export const focusTrails = createFocusTrails();
