import { isRecord } from "@sunvale/config/values/isRecord";
import { localStorage } from "@sunvale/foundation/storage/storage";

const OWNER = "viewer";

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
    read,
    set,

    /** Whether the list is not this signed-in viewer's, but somebody else's. */
    async isOther(viewer: string | null | undefined): Promise<boolean> {
      const owner = await read();
      return typeof viewer === "string" && owner !== undefined && owner !== viewer;
    },

    /** Stores a viewer's list in place of another one's. If the app is closed meanwhile, nobody gets the wrong list. */
    async replace(viewer: string, store: () => Promise<unknown>): Promise<void> {
      await set(null);
      await store();
      await set(viewer);
    },
  };
}
