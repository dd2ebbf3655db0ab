import type { PointerTarget } from "../contract";
import { type KeyRoute, OK } from "./keys";

/** The elements of the page that react to a pointer. */
export const pointerTargets = new WeakMap<object, PointerTarget>();

/** The innermost target below the pointer. */
function findTarget({ target }: MouseEvent): PointerTarget | undefined {
  let element = target instanceof Element ? target : null;
  while (element && !pointerTargets.has(element)) element = element.parentElement;
  return element ? pointerTargets.get(element) : undefined;
}

/** The target under the pointer takes the focus, and a click on it is the remote's OK, which can be held. */
export function listenToPointer(keys: KeyRoute): void {
  let pressed: PointerTarget | undefined;
  let isTaken = false;

  const keepFromPage = (event: MouseEvent) => {
    if (!isTaken) return;
    event.preventDefault();
    event.stopPropagation();
  };
  const listen = (name: "mousemove" | "mousedown" | "mouseup" | "click", on: typeof keepFromPage) =>
    window.addEventListener(name, on, { capture: true });

  listen("mousemove", (event) => {
    // Browsers also report a resting pointer when an element appears below it; that must not move the focus.
    if (event.movementX !== 0 || event.movementY !== 0) findTarget(event)?.takePointer();
  });
  listen("mousedown", (event) => {
    const target = event.button === 0 ? findTarget(event) : undefined;
    // The second click of a double click may hit a screen that the first one opened.
    if (event.detail < 2) pressed = target;
    isTaken = Boolean(target ?? pressed);
    keepFromPage(event);
    if (target && target === pressed && target.takePointer()) keys.press(OK);
  });
  listen("mouseup", (event) => {
    keys.release(OK);
    keepFromPage(event);
  });
  listen("click", (event) => {
    // The host's dialogs call `click()` on their own buttons, which counts no clicks.
    if (event.detail > 0) keepFromPage(event);
  });
}
