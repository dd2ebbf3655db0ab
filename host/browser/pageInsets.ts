import { createListeners } from "../listeners";

/** How much notches and system bars cover on each side, in points. */
export interface PageInsets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

const SIDES = ["top", "right", "bottom", "left"] as const;

const changes = createListeners<void>();
let insets: PageInsets = { top: 0, right: 0, bottom: 0, left: 0 };
let probe: HTMLElement | undefined;

function measure(element: HTMLElement): void {
  const { paddingTop, paddingRight, paddingBottom, paddingLeft } = getComputedStyle(element);
  const [top = 0, right = 0, bottom = 0, left = 0] = [
    paddingTop,
    paddingRight,
    paddingBottom,
    paddingLeft,
  ].map((padding) => Number.parseFloat(padding) || 0);
  const measured = { top, right, bottom, left };
  if (SIDES.every((side) => measured[side] === insets[side])) return;
  insets = measured;
  changes.send();
}

/** Only styles can read the insets, so they become the padding of a hidden element, which is measured. */
function startMeasuring(): void {
  const element = document.createElement("div");
  const padding = SIDES.map((side) => `env(safe-area-inset-${side})`).join(" ");
  element.style.cssText = `position: fixed; top: 0; visibility: hidden; padding: ${padding}`;
  document.body.append(element);
  probe = element;
  measure(element);
  new ResizeObserver(() => measure(element)).observe(element, { box: "border-box" });
}

export const pageInsets = {
  get(): PageInsets {
    if (!probe) startMeasuring();
    return insets;
  },
  subscribe: changes.subscribe,
};
