import type { FocusElement } from "../model";
import { focusManager } from "./focusManager";
import { scopesOf, takesFocus } from "./focusRules";
import { focusTrails } from "./focusTrails";

/** What a pointer has brought the focus to, until a key leads on from there. */
let pointed: FocusElement | undefined;

/** Nothing scrolls for a pointer: what it is on would move away from under it. */
export const hasPointerFocus = (): boolean =>
  pointed !== undefined && pointed === focusManager.focused;

const isOpen = (element: FocusElement) =>
  takesFocus(element) &&
  [...scopesOf(element)].every(({ element: outer }) => !outer || takesFocus(outer));

/** A pointer is on what an element draws. Of one with buttons inside, the first gets the focus. */
export function pointAt(element: FocusElement): boolean {
  // A list in the element knows its own items.
  if (element.getEntrance?.() || !isOpen(element)) return false;
  focusTrails.end();
  pointed = focusManager.findInside(element) ?? element;
  focusManager.follow(pointed);
  return hasPointerFocus();
}

/** An arrow is about to move the focus: the lists around it first scroll to where a pointer has brought it. */
export function leadOnByKey(): void {
  const { focused } = focusManager;
  const isPointed = hasPointerFocus() || focusTrails.isBackAtPointer();
  pointed = undefined;
  focusTrails.end();
  if (!isPointed || !focused) return;
  focusManager.updateFocusedSilently(null);
  focusManager.follow(focused);
}
