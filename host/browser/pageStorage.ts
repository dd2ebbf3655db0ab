import type { PageStorage } from "../contract";
import { createMemoryArea, type TextArea } from "../itemStorage";
import { createPageArea } from "./pageArea";

interface OpenStorage {
  area: TextArea;
  /** The same storage without namespaces. */
  items: PageStorage;
}

/** Opens one of the browser's storages, or one in memory: a browser that blocks cookies also refuses its storage. */
export function openStorage(name: "localStorage" | "sessionStorage"): OpenStorage {
  try {
    const storage = window[name];
    return { area: createPageArea(storage), items: storage };
  } catch {
    const area = createMemoryArea();
    const items: PageStorage = {
      getItem: (key) => area.read("", key),
      setItem: (key, value) => area.write("", key, value),
    };
    return { area, items };
  }
}
