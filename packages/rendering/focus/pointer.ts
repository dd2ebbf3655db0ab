import type { FocusElement } from "../model";
import { focusManager } from "./focusManager";
import { scopesOf, takesFocus } from "./focusRules";
import { focusTrails } from "./focusTrails";

/** The element that a pointer has focused, until a key moves the focus on. */
let pointed: FocusElement | undefined;

/** Lists do not scroll for a pointer, because the focused element would move away from it. */
export const hasPointerFocus = (): boolean =>
  pointed !== undefined && pointed === focusManager.focused;

const isOpen = (element: FocusElement) =>
  takesFocus(element) &&
  [...scopesOf(element)].every(({ element: outer }) => !outer || takesFocus(outer));

/** Focuses the element under a pointer, or the first button inside it. */
export function pointAt(element: FocusElement): boolean {
  // The items of a list inside the element react to the pointer themselves.
  if (element.getEntrance?.() || !isOpen(element)) return false;
  focusTrails.end();
  pointed = focusManager.findInside(element) ?? element;
  focusManager.follow(pointed);
  return hasPointerFocus();
}

/**
 * Call it before an arrow key moves the focus: the surrounding lists first scroll to the element that a pointer
 * focused.
 */
export function leadOnByKey(): void {
  const { focused } = focusManager;
  const isPointed = hasPointerFocus() || focusTrails.isBackAtPointer();
  pointed = undefined;
  focusTrails.end();
  if (!isPointed || !focused) return;
  focusManager.updateFocusedSilently(null);
  focusManager.follow(focused);
}
