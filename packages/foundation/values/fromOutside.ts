import { isRecord } from "@sunvale/config/values/isRecord";

// These functions give values from outside the form that the types require. Invalid parts are left out, and valid
// ones stay the same objects.

/** Numbers are accepted too, because a film may be called 1917. */
export function textFrom(value: unknown): string | undefined {
  if (typeof value === "string") return value;
  return typeof value === "number" ? String(value) : undefined;
}

/** A record whose members are not checked. */
export const valuesFrom = (values: unknown) => (isRecord(values) ? values : undefined);

/** Also accepts null, by which files say that a value is not set. */
export const orNull =
  <Value>(valueFrom: (value: unknown) => Value) =>
  (value: unknown): Value | null =>
    value === null ? null : valueFrom(value);

/** A list of valid items; undefined if the value is not a list. */
export const listOf =
  <Item>(itemFrom: (item: unknown, index: number) => Item | undefined) =>
  (list: unknown): Item[] | undefined => {
    if (!Array.isArray(list)) return undefined;
    const items = list.map(itemFrom).filter((item) => item !== undefined);
    return holdsOnly(list, items) ? list : items;
  };

const holdsOnly = <Item>(list: readonly unknown[], items: Item[]): list is Item[] =>
  list.length === items.length && items.every((item, index) => item === list[index]);

/** A record with any names, whose values all have the same form. */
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

/** A record with the members of the table and any others; undefined if one of the needed members is missing. */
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
