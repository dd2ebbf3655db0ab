import { isRecord } from "@sunvale/config/values/isRecord";
import { localStorage } from "@sunvale/foundation/storage/storage";
import { NAMELESS } from "./viewer";

const OWNER = "viewer";

/**
 * The name of the signed-in viewer; null if nobody is signed in. It is undefined where no service keeps the lists:
 * the device's list then belongs to everybody.
 */
export type ViewerName = string | null | undefined;

/** Remembers whose list a plugin has stored on the device, where somebody else may sign in. */
export function createStoredOwner(namespace: string) {
  const set = (name: string | null) => localStorage.setItem(OWNER, { name }, namespace);

  /** The viewer's name: null for somebody who cannot be recognised, undefined if the list names nobody yet. */
  async function read(): Promise<string | null | undefined> {
    const stored = await localStorage.getItem(OWNER, namespace);
    if (!isRecord(stored)) return undefined;
    return typeof stored.name === "string" ? stored.name : null;
  }

  return {
    /** Prepares the stored list for the next viewer who signs in. */
    async settle(viewer: ViewerName): Promise<void> {
      const owner = await read();
      // A list from an earlier version belongs to the first viewer.
      if (typeof viewer === "string" && owner === undefined) await set(viewer);
      // The next viewer without a known name may be somebody else.
      if (viewer === null && owner === NAMELESS) await set(null);
    },

    /** Whether the list is somebody else's. While nobody is signed in, that is every list with an owner. */
    async isOther(viewer: ViewerName): Promise<boolean> {
      const owner = await read();
      if (viewer === undefined || owner === undefined) return false;
      return viewer === null || owner !== viewer;
    },

    /** Stores a viewer's list. If the app is closed while it replaces another one's, nobody gets the wrong list. */
    async write(viewer: ViewerName, store: () => Promise<unknown>): Promise<void> {
      const isNew = typeof viewer === "string" && viewer !== (await read());
      if (isNew) await set(null);
      await store();
      if (isNew) await set(viewer);
    },
  };
}
