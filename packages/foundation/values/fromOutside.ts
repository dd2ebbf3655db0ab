import { isRecord } from "@sunvale/config/values/isRecord";

// Values from outside in the form that types promise: what cannot be mended is left out, and what is right stays
// the same object.

/** A film may be called 1917. */
export function textFrom(value: unknown): string | undefined {
  if (typeof value === "string") return value;
  return typeof value === "number" ? String(value) : undefined;
}

/** A record of which nothing more is known. */
export const valuesFrom = (values: unknown) => (isRecord(values) ? values : undefined);

/** For what a file may say that it is not set. */
export const orNull =
  <Value>(valueFrom: (value: unknown) => Value) =>
  (value: unknown): Value | null =>
    value === null ? null : valueFrom(value);

/** A list of such items; nothing, when it is none. */
export const listOf =
  <Item>(itemFrom: (item: unknown, index: number) => Item | undefined) =>
  (list: unknown): Item[] | undefined => {
    if (!Array.isArray(list)) return undefined;
    const items = list.map(itemFrom).filter((item) => item !== undefined);
    return holdsOnly(list, items) ? list : items;
  };

const holdsOnly = <Item>(list: readonly unknown[], items: Item[]): list is Item[] =>
  list.length === items.length && items.every((item, index) => item === list[index]);

/** A record whose members may have any names, but are all alike. */
export const mapOf =
  <Value>(valueFrom: (value: unknown) => Value | undefined) =>
  (map: unknown): Record<string, Value> | undefined => {
    if (!isRecord(map)) return undefined;
    const names = Object.keys(map);
    const values = names.map((name) => valueFrom(map[name]));
    const isRight = (given: object): given is Record<string, Value> =>
      names.every((name, index) => values[index] !== undefined && values[index] === map[name]);
    if (isRight(map)) return map;
    return Object.fromEntries(
      names.flatMap((name, index) => {
        const value = values[index];
        return value === undefined ? [] : [[name, value]];
      }),
    );
  };

type Members = Record<string, (value: unknown, index: number) => unknown>;

type RecordOf<Table extends Members, Needed extends keyof Table> = {
  [Name in keyof Table]: Name extends Needed
    ? NonNullable<ReturnType<Table[Name]>>
    : ReturnType<Table[Name]>;
};

/** A record with the members of the table, and whatever else it holds; nothing, when one that it needs is missing. */
export function recordOf<Table extends Members, Needed extends keyof Table & string = never>(
  table: Table,
  ...needed: Needed[]
) {
  const members = Object.entries(table);
  const isWhole = (record: object): record is RecordOf<Table, Needed> =>
    needed.every((name) => Reflect.get(record, name));
  return (given: unknown, index = 0): RecordOf<Table, Needed> | undefined => {
    if (!isRecord(given)) return undefined;
    let record = given;
    for (const [name, read] of members) {
      const value = read(given[name], index);
      if (value === given[name]) continue;
      if (record === given) record = { ...given };
      record[name] = value;
    }
    return isWhole(record) ? record : undefined;
  };
}
