import type { AppData } from "@sunvale/foundation/store/model";
import { isWeb } from "@sunvale/host/platform";

/** Milliseconds for which a screen's feed waits for a viewer's list that is loaded from the service. */
export const PATIENCE = 1000;

/** The place of a value in the app's storage. Without a namespace it is among the values that the host provides. */
export interface StoragePlace {
  key: string;
  namespace: string | null;
}

/** Parses a place from the configuration: "namespace.key", or a key alone. */
export function getStorageData(text: unknown): StoragePlace | null {
  const written = typeof text === "string" ? text.trim() : "";
  if (!written) return null;
  const [first = "", second] = written.split(".");
  return second === undefined ? { key: first, namespace: null } : { key: second, namespace: first };
}

/** The text without any blanks; null when nothing is left. */
export const getNullIfEmpty = (value: unknown): string | null =>
  (typeof value === "string" && value.replace(/\s/g, "")) || null;

/** In browsers the app's URL scheme comes with the app's data, since no host stores it. */
export const urlSchemeFromAppData = ({ urlSchemePrefix }: AppData): string | null =>
  (isWeb() && getNullIfEmpty(urlSchemePrefix)?.split(",")[0]) || null;
