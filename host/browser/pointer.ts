import type { PointerTarget } from "../contract";
import { type KeyRoute, OK } from "./keys";

/** What a pointer meets in the elements of the page. */
export const pointerTargets = new WeakMap<object, PointerTarget>();

/** The innermost one below the pointer. */
function findTarget({ target }: MouseEvent): PointerTarget | undefined {
  let element = target instanceof Element ? target : null;
  while (element && !pointerTargets.has(element)) element = element.parentElement;
  return element ? pointerTargets.get(element) : undefined;
}

/** What the pointer moves to takes the focus, and a click there is the remote's OK, which can be held. */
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
    // What is drawn below a pointer at rest is told of as well, but must not take the focus for that.
    if (event.movementX !== 0 || event.movementY !== 0) findTarget(event)?.takePointer();
  });
  listen("mousedown", (event) => {
    const target = event.button === 0 ? findTarget(event) : undefined;
    // The second click of a double click may meet what the first one has opened.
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
    // The host's dialogs click on their own buttons.
    if (event.detail > 0) keepFromPage(event);
  });
}
