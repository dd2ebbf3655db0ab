import { isRecord } from "@sunvale/config/values/isRecord";
import { localStorage, storeOrFail } from "@sunvale/foundation/storage/storage";
import { asStoredText } from "@sunvale/foundation/storage/storedText";
import { parseClaims } from "../../login/oauth/claims";
import { getStorageData } from "./places";

/**
 * The name of the signed-in viewer; null if nobody is signed in. It is undefined where no service keeps the lists:
 * the device's list then belongs to everybody.
 */
export type ViewerName = string | null | undefined;

/** The name of a viewer whose identifier does not reveal who they are. */
const NAMELESS = "";

/**
 * Returns a stable name for the viewer with this identifier; null if nobody is signed in. Mostly the identifier is an
 * access token, which changes with each sign-in and each renewal. Signed tokens contain the viewer's id, and a number is
 * one; anything else stands for the signed-in viewer until they sign out.
 */
export function nameViewer(identifier: unknown): string | null {
  if (!identifier && identifier !== 0) return null;
  // The storage returns long numbers as texts.
  if (/^\d+$/.test(String(identifier))) return String(identifier);
  const isSigned = typeof identifier === "string" && identifier.split(".").length === 3;
  return asStoredText(isSigned && parseClaims(identifier)?.sub) ?? NAMELESS;
}

/**
 * Returns to whom something belongs once the viewer has changed: the first one who signs in, if it was nobody's; null
 * if its owner cannot be recognised any more.
 */
export function ownerAfter(owner: ViewerName, viewer: ViewerName): ViewerName {
  if (owner === undefined) return viewer ?? undefined;
  // The next viewer without a known name may be somebody else.
  return owner === NAMELESS && viewer === null ? null : owner;
}

type Config = Readonly<Record<string, unknown>>;

interface Options {
  namespace: string;
  /** Reads what tells the service who the viewer is. */
  readIdentifier(config: Config): Promise<unknown>;
  /** What the service has not heard of yet. */
  unsent: { forget(viewer: string): Promise<unknown> };
  /** Whether a viewer's list stays on the screen after they have signed out. */
  isShownToGuests: boolean;
}

const OWNER = "viewer";

/** Knows who is signed in, and whose list a plugin has stored on the device. */
export function createListOwner({ namespace, readIdentifier, unsent, isShownToGuests }: Options) {
  const setOwner = (name: string | null) => storeOrFail(OWNER, { name }, namespace);

  /** The owner's name: null for somebody who cannot be recognised, undefined if the list names nobody yet. */
  async function readOwner(): Promise<string | null | undefined> {
    const stored = await localStorage.getItem(OWNER, namespace);
    if (!isRecord(stored)) return undefined;
    return typeof stored.name === "string" ? stored.name : null;
  }

  async function isHiddenFrom(viewer: ViewerName): Promise<boolean> {
    if (viewer === undefined || (viewer === null && isShownToGuests)) return false;
    const owner = await readOwner();
    return owner !== undefined && (viewer === null || owner !== viewer);
  }

  return {
    readOwner,

    async readViewer(config: Config): Promise<ViewerName> {
      const places = [config.user_identifier_storage_key, config.user_token_storage_key];
      const isPersonal = config.enable_server_sync && places.some(getStorageData);
      return isPersonal ? nameViewer(await readIdentifier(config)) : undefined;
    },

    /** Prepares the stored list, and what the service has not heard yet, for the next viewer who signs in. */
    async settle(viewer: ViewerName): Promise<void> {
      if (viewer === null) await unsent.forget(NAMELESS);
      const owner = await readOwner();
      // A list from an earlier version names nobody.
      const next = ownerAfter(owner, viewer);
      if (next !== undefined && next !== owner) await setOwner(next);
    },

    /** Reads the stored list for a viewer; null if it is somebody else's. */
    readFor: async <List>(viewer: ViewerName, read: () => Promise<List>): Promise<List | null> =>
      (await isHiddenFrom(viewer)) ? null : read(),

    /** Removes the name of a viewer who has deleted their account, and their changes that were not sent. */
    async forget(viewer: ViewerName): Promise<void> {
      if (typeof viewer !== "string") return;
      await unsent.forget(viewer);
      await setOwner(null);
    },

    /** Stores a viewer's list. If the app is closed while it replaces another one's, nobody gets the wrong list. */
    async write<List>(viewer: ViewerName, store: () => Promise<List>): Promise<List> {
      const isNew = typeof viewer === "string" && viewer !== (await readOwner());
      if (isNew) await setOwner(null);
      const list = await store();
      if (isNew) await setOwner(viewer);
      return list;
    },
  };
}
