import type { EventSource } from "../deviceEvents";

/** As native hosts count the ways of holding a device. */
const ORIENTATIONS: Record<OrientationType, number> = {
  "portrait-primary": 1,
  "landscape-primary": 2,
  "landscape-secondary": 4,
  "portrait-secondary": 8,
};

export function listenToOrientation(events: EventSource): void {
  // Some televisions' browsers know no orientation.
  const { orientation }: Partial<Screen> = window.screen;
  if (!orientation) return;
  let fromOrientation = ORIENTATIONS[orientation.type];
  orientation.addEventListener("change", () => {
    const toOrientation = ORIENTATIONS[orientation.type];
    events.send("orientationChange", { fromOrientation, toOrientation, physicalChange: true });
    fromOrientation = toOrientation;
  });
}
