import { MEDIA_KEYS } from "./keys";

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

/** Samsung's televisions keep the media keys to themselves unless an app asks for each. */
export function askForMediaKeys(): void {
  for (const key of MEDIA_KEYS) {
    try {
      window.tizen?.tvinputdevice?.registerKey(key);
    } catch {
      // Not every remote has all of them.
    }
  }
}

/** A television closes the page, or shows what was there before it; a browser's window stays. */
export function leaveApp(): void {
  const { tizen, webOSSystem, PalmSystem } = window;
  tizen?.application?.getCurrentApplication().exit();
  (webOSSystem ?? PalmSystem)?.platformBack?.();
}
