import { isRecord } from "@sunvale/config/values/isRecord";
import { dequal } from "dequal/lite";
import { copyData } from "../values/records";
import { createUUID } from "../values/uuid";
import { createOrvoPipesContext } from "./createOrvoPipesContext";

/** The last entry that was opened from a route's screen. */
export interface EntryContextItem {
  route: string;
  id: string;
  /** A copy of the entry with its `parent`, the data of the item that opened the route's screen. */
  data: unknown;
  parentId?: string;
}

export type EntryContextRecord = Readonly<Record<string, EntryContextItem>>;

/** The route without its last pair of screen type and id. */
export function getParentRoute(route: string): string {
  const parts = route.split("/").slice(1);
  const lastPair = parts.length - (parts.length % 2 || 2);
  return `/${parts.slice(0, lastPair).join("/")}`;
}

/**
 * The item that opened the screen of a route. For a screen inside another one, set `withChild`: its item is stored as
 * a child of the outer screen's item.
 */
export function findParent(
  context: EntryContextRecord | null,
  route: string,
  withChild = false,
): EntryContextItem | null {
  const parent = context?.[getParentRoute(route)] ?? null;
  const child =
    withChild && Object.values(context ?? {}).find(({ parentId }) => parentId === parent?.id);
  return child || parent;
}

/**
 * The parent's data as it is stored with the entry. A feed that contains the entry is stored without its other
 * entries.
 */
function parentData(parent: EntryContextItem, value: unknown): unknown {
  const { data } = parent;
  if (!isRecord(data)) return data;
  const holdsEntry = Array.isArray(data.entry) && data.entry.includes(value);
  if (!holdsEntry && !dequal(data, value)) return data;
  const { entry: _entries, ...rest } = data;
  return rest;
}

export function storeEntry(
  value: unknown,
  context: EntryContextRecord | null,
  route: string,
  withChild = false,
): EntryContextRecord {
  const parent = findParent(context, route, withChild);
  const item: EntryContextItem = { route, id: createUUID(), data: copyData(value) };
  if (parent) {
    item.parentId = parent.id;
    if (isRecord(item.data)) item.data.parent = parentData(parent, value);
  }
  return { ...context, [route]: item };
}

/** The entry that opened the screen of a route. */
export const OrvoPipesEntryContext = createOrvoPipesContext(
  { context: null, setContext: () => {} },
  {
    selector: (context: EntryContextRecord | null, route: string, withChild?: boolean) =>
      findParent(context, route, withChild)?.data,
    prepareContext: storeEntry,
  },
);
