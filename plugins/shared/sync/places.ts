import type { AppData } from "@sunvale/foundation/store/model";
import { isWeb } from "@sunvale/host/platform";

/** Milliseconds that a screen's feed waits for a list of the viewer, which the service may keep for itself. */
export const PATIENCE = 1000;

/** Where a value lies in the app's stores; without a namespace, among what the host tells of the app. */
export interface StoragePlace {
  key: string;
  namespace: string | null;
}

/** Configuration writes a place as "namespace.key", or as a key alone. */
export function getStorageData(text: unknown): StoragePlace | null {
  const written = typeof text === "string" ? text.trim() : "";
  if (!written) return null;
  const [first = "", second] = written.split(".");
  return second === undefined ? { key: first, namespace: null } : { key: second, namespace: first };
}

/** A text that is more than blanks, without any. */
export const getNullIfEmpty = (value: unknown): string | null =>
  (typeof value === "string" && value.replace(/\s/g, "")) || null;

/** Pages have no host that stores the app's schemes: they are told with the app's data. */
export const urlSchemeFromAppData = ({ urlSchemePrefix }: AppData): string | null =>
  (isWeb() && getNullIfEmpty(urlSchemePrefix)?.split(",")[0]) || null;
