import { isNotNil } from "./nil";

// Values from outside in the form that types promise. What is right stays the same object.

/** A film may be called 1917. */
export function textFrom(value: unknown): string | undefined {
  if (typeof value === "string") return value;
  return typeof value === "number" ? String(value) : undefined;
}

/** The list without the items that cannot be mended. */
export function listFrom<Item>(
  list: readonly unknown[],
  itemFrom: (value: unknown, index: number) => Item | undefined,
): Item[] {
  const items = list.map(itemFrom).filter(isNotNil);
  return holdsOnly(list, items) ? list : items;
}

const holdsOnly = <Item>(list: readonly unknown[], items: Item[]): list is Item[] =>
  list.length === items.length && items.every((item, index) => item === list[index]);

/** The record with these members in place of its own. */
export function withMembers<Given extends object, Members extends object>(
  record: Given,
  members: Members,
): Given & Members {
  return hasMembers(record, members) ? record : { ...record, ...members };
}

function hasMembers<Members extends object>(record: object, members: Members): record is Members {
  for (const name in members) if (Reflect.get(record, name) !== members[name]) return false;
  return true;
}
