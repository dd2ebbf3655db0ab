import type { PointerTarget } from "../contract";
import { canvasScale } from "./canvas";
import { DOWN, type KeyRoute, OK, UP } from "./keys";
import { createNotches } from "./notches";

/** The elements of the page that react to a pointer. */
export const pointerTargets = new WeakMap<object, PointerTarget>();

/** The innermost target below the pointer. */
function findTarget({ target }: MouseEvent): PointerTarget | undefined {
  let element = target instanceof Element ? target : null;
  while (element && !pointerTargets.has(element)) element = element.parentElement;
  return element ? pointerTargets.get(element) : undefined;
}

/** In pixels of a television's layout. A hand that turns the pointer's wheel moves the pointer less than this. */
const CLEAR_MOVE = 50;

/** Stands for the focused element, wherever the pointer is. */
const focused: PointerTarget = { takePointer: () => true };

/**
 * The target under the pointer takes the focus, and a click on it is the remote's OK, which can be held. The wheel is
 * the remote's Up and Down; until the pointer has clearly moved, the focus stays where the wheel has led it.
 */
export function listenToPointer(keys: KeyRoute): void {
  let pressed: PointerTarget | undefined;
  let isTaken = false;
  const isNotch = createNotches();
  /** Where the pointer was when its wheel turned last, until it has clearly moved away. */
  let rest: { x: number; y: number } | undefined;

  const findPointed = (event: MouseEvent) => {
    const moved = rest ? Math.hypot(event.clientX - rest.x, event.clientY - rest.y) : Infinity;
    if (moved < CLEAR_MOVE * canvasScale()) return focused;
    rest = undefined;
    return findTarget(event);
  };

  const keepFromPage = (event: MouseEvent) => {
    if (!isTaken) return;
    event.preventDefault();
    event.stopPropagation();
  };
  const listen = (name: "mousemove" | "mousedown" | "mouseup" | "click", on: typeof keepFromPage) =>
    window.addEventListener(name, on, { capture: true });

  listen("mousemove", (event) => {
    // Browsers also report a resting pointer when an element appears below it; that must not move the focus.
    if (event.movementX !== 0 || event.movementY !== 0) findPointed(event)?.takePointer();
  });
  const onWheel = (event: WheelEvent) => {
    if (Math.abs(event.deltaX) >= Math.abs(event.deltaY)) return;
    rest = { x: event.clientX, y: event.clientY };
    if (!isNotch(event)) return;
    const key = event.deltaY > 0 ? DOWN : UP;
    keys.press(key);
    keys.release(key);
  };
  window.addEventListener("wheel", onWheel, { capture: true, passive: true });
  listen("mousedown", (event) => {
    const isLeft = event.button === 0;
    const below = isLeft ? findTarget(event) : undefined;
    const target = isLeft ? findPointed(event) : undefined;
    if (event.detail < 2) pressed = below;
    isTaken = Boolean(target ?? pressed);
    keepFromPage(event);
    // The second click of a double click may hit a screen that the first one opened.
    const isMeant = event.detail < 2 || (below !== undefined && below === pressed);
    if (isMeant && target?.takePointer()) keys.press(OK);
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
