/*
 * Packs a namespace and a key into the name of one item in a flat browser storage, and unpacks
 * such names to list a namespace or report a change.
 */
import type { TextArea } from "../itemStorage";

/** Keeps texts in the browser's storage, each under its namespace and key. */
export function createPageArea(storage: Storage): TextArea {
  // Quoting keeps pairs apart that plain joining would mix up: "a" with "b.c" gives ["a","b.c"],
  // while "a.b" with "c" gives ["a.b","c"].
  const nameOf = (namespace: string, key: string) => JSON.stringify([namespace, key]);
  return {
    read: (namespace, key) => storage.getItem(nameOf(namespace, key)),
    write: (namespace, key, value) => storage.setItem(nameOf(namespace, key), value),
    remove: (namespace, key) => storage.removeItem(nameOf(namespace, key)),
    list(namespace) {
      const items: Record<string, string> = {};
      for (const name of Object.keys(storage)) {
        const [owner, key] = parseName(name);
        if (owner === namespace && key !== undefined) items[key] = storage.getItem(name) ?? "";
      }
      return items;
    },
    // Browsers send this event only to the other pages that share the storage, so this page's own
    // writes are not reported here.
    follow: (report) =>
      window.addEventListener("storage", ({ storageArea, key: name, newValue: value }) => {
        const [namespace, key] = parseName(name ?? "");
        if (storageArea !== storage || namespace === undefined || key === undefined) return;
        report({ namespace, key, value });
      }),
  };
}

function parseName(name: string): string[] {
  // Other code may store its own keys here.
  if (!name.startsWith("[")) return [];
  try {
    return JSON.parse(name);
  } catch {
    return [];
  }
}
