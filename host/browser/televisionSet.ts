import { KEY_NAMES } from "./keys";

interface LgSystem {
  platformBack?(): void;
}

declare global {
  interface Window {
    /** What Samsung's televisions offer to an app; a part is missing where the app has no right to it. */
    tizen?: {
      tvinputdevice?: { registerKey(name: string): void };
      application?: { getCurrentApplication(): { exit(): void } };
    };
    /** The system object of LG televisions; older ones have it under the second name only. */
    webOSSystem?: LgSystem;
    PalmSystem?: LgSystem;
  }
}

/** Samsung's televisions report the arrows, OK and Back only, unless an app asks for each other key by its name. */
export function askForKeys(): void {
  for (const key of KEY_NAMES) {
    try {
      window.tizen?.tvinputdevice?.registerKey(key);
    } catch {
      // Not every television knows all of these names.
    }
  }
}

/** A television closes the page, or shows what was there before it; a browser's window stays. */
export function leaveApp(): void {
  const { tizen, webOSSystem, PalmSystem } = window;
  tizen?.application?.getCurrentApplication().exit();
  (webOSSystem ?? PalmSystem)?.platformBack?.();
}
