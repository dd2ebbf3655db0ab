import type { EventSource } from "../deviceEvents";

/** As native hosts count the ways of holding a device, one bit for each. */
const PORTRAIT = 1;
const LANDSCAPE = 2;

/**
 * A page is held as its window is shaped, and turns at once. A native host turns the screen only when the app
 * allows it, and then tells that the app did it: so does what this returns, for the ways that the app allows.
 */
export function followOrientation(events: EventSource): (allowed: unknown) => void {
  const lies = window.matchMedia("(orientation: landscape)");
  const held = () => (lies.matches ? LANDSCAPE : PORTRAIT);
  let fromOrientation = held();
  const tell = (physicalChange: boolean) => {
    const toOrientation = held();
    events.send("orientationChange", { fromOrientation, toOrientation, physicalChange });
    fromOrientation = toOrientation;
  };
  lies.addEventListener("change", () => {
    tell(true);
    // Nothing keeps a page from turning: the app has to fit into it, whatever it allows.
    tell(false);
  });
  return (allowed) => {
    if (Number(allowed) & held()) tell(false);
  };
}
