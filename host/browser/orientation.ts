import type { EventSource } from "../deviceEvents";

/** As native hosts count the ways of holding a device, one bit for each. */
const PORTRAIT = 1;
const LANDSCAPE = 2;

/**
 * Reports the window's shape as the device's orientation. A native host turns the screen only when the app allows it,
 * and then reports that turn as the app's own. The returned function does the same for the orientations that the app
 * allows.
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
    // A page turns with its window, whatever the app allows, so the app has to adapt at once.
    tell(false);
  });
  return (allowed) => {
    if (Number(allowed) & held()) tell(false);
  };
}
