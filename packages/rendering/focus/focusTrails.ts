import type { FocusElement, FocusStep } from "../model";
import { scopesOf } from "./focusRules";

/** What lies in this element is the screen; the menu around it stays when the screen changes. */
export const CONTENT_ID = "content";

interface ScreenChange {
  from: string;
  to: string;
  /** The screens that the viewer may still come back to. */
  kept: readonly string[];
}

export const isInContent = (element: FocusElement): boolean =>
  [...scopesOf(element)].some((scope) => scope.element?.props.id === CONTENT_ID);

interface Trail {
  steps: FocusStep[];
  /** A pointer brought the focus there, for which the lists did not scroll. */
  isPointed: boolean;
}

const NO_TRAIL: Trail = { steps: [], isPointed: false };

/** The way that the focus took through the lists of a screen, the outermost first. */
const trailOf = (element: FocusElement): FocusStep[] =>
  isInContent(element)
    ? [...scopesOf(element)].flatMap((scope) => scope.getStep?.() ?? []).reverse()
    : [];

/** Remembers what the viewer opened on each screen, and leads the focus there when they come back. */
export function createFocusTrails() {
  const trails = new Map<string, Trail>();
  let opened = NO_TRAIL;
  let current = NO_TRAIL;
  let hasMovedOn = false;

  const isComingBack = () => !hasMovedOn && current.steps.length > 0;

  return {
    /** The viewer asks for another screen, which takes a moment to open: the focus may go on meanwhile. */
    mark(focused: FocusElement | null, isPointed = false): void {
      opened = focused ? { steps: trailOf(focused), isPointed } : NO_TRAIL;
    },

    change({ from, to, kept }: ScreenChange): void {
      trails.set(from, opened);
      for (const key of trails.keys()) if (!kept.includes(key)) trails.delete(key);
      current = trails.get(to) ?? NO_TRAIL;
      hasMovedOn = false;
    },

    /** Whether the viewer is back on a screen, and has not moved on there yet: nothing glides to its place. */
    isComingBack,

    /** Whether the viewer has moved the focus on the open screen. */
    hasMovedOn: () => hasMovedOn,

    isBackAtPointer: () => isComingBack() && current.isPointed,

    /** Where the focus went in a list of the screen that the viewer comes back to. */
    stepIn: (listId: string): FocusStep | undefined =>
      isComingBack() ? current.steps.find((step) => step.listId === listId) : undefined,

    /** Whether the focus is in the list again in which the viewer left it. */
    hasArrived(focused: FocusElement | null): boolean {
      const list = focused && trailOf(focused).at(-1)?.listId;
      return Boolean(list) && list === current.steps.at(-1)?.listId;
    },

    end(): void {
      hasMovedOn = true;
    },
  };
}

export const focusTrails = createFocusTrails();
