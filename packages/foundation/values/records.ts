import { dequal } from "dequal/lite";
import isPlainObject from "lodash/isPlainObject";
import { valueAt } from "./path";
import { toCamelCase } from "./text";

type Fields<Value> = Readonly<Record<string, Value>>;

// If one of these functions only gets its first argument, it returns a function for the second.

/** The fields for which the predicate holds. */
export function filterObj<Value>(
  predicate: (key: string, value: Value) => boolean,
): (record: Fields<Value>) => Record<string, Value>;
export function filterObj<Value>(
  predicate: (key: string, value: Value) => boolean,
  record: Fields<Value>,
): Record<string, Value>;
export function filterObj<Value>(
  predicate: (key: string, value: Value) => boolean,
  record?: Fields<Value>,
) {
  if (!record) return (later: Fields<Value>) => filterObj(predicate, later);
  return Object.fromEntries(Object.entries(record).filter((field) => predicate(...field)));
}

/** Renames a record's keys. If two get the same name, the later value stays. */
export function mapKeys(
  rename: (key: string) => string,
): <Value>(record: Fields<Value>) => Record<string, Value>;
export function mapKeys<Value>(
  rename: (key: string) => string,
  record: Fields<Value>,
): Record<string, Value>;
export function mapKeys<Value>(rename: (key: string) => string, record?: Fields<Value>) {
  if (!record) return <Later>(later: Fields<Later>) => mapKeys(rename, later);
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [rename(key), value]));
}

export const objectToCamelCase = mapKeys(toCamelCase);

/** The record's values as a list, without those that hold the given value at the path. */
export const rejectItemByPath = <Value>(
  path: readonly string[],
  value: unknown,
  record: Fields<Value>,
): Value[] => Object.values(record).filter((item) => !dequal(valueAt(item, path), value));

/** A record of the items by the key that the function returns. If two have the same key, the later one stays. */
export function objFromListWith<Item>(
  getKey: (item: Item) => string | number,
): (items: readonly Item[]) => Record<string, Item>;
export function objFromListWith<Item>(
  getKey: (item: Item) => string | number,
  items: readonly Item[],
): Record<string, Item>;
export function objFromListWith<Item>(
  getKey: (item: Item) => string | number,
  items?: readonly Item[],
) {
  if (!items) return (later: readonly Item[]) => objFromListWith(getKey, later);
  return Object.fromEntries(items.map((item) => [getKey(item), item]));
}

type Parts<Value> = [holding: Record<string, Value>, others: Record<string, Value>];

/** The fields for which the predicate holds, and the others. */
export function partitionByKeys<Value>(
  predicate: (field: [key: string, value: Value]) => boolean,
): (record: Fields<Value>) => Parts<Value>;
export function partitionByKeys<Value>(
  predicate: (field: [key: string, value: Value]) => boolean,
  record: Fields<Value>,
): Parts<Value>;
export function partitionByKeys<Value>(
  predicate: (field: [key: string, value: Value]) => boolean,
  record?: Fields<Value>,
) {
  if (!record) return (later: Fields<Value>) => partitionByKeys(predicate, later);
  const holds = (key: string, value: Value) => predicate([key, value]);
  const others = filterObj((key, value: Value) => !holds(key, value), record);
  return [filterObj(holds, record), others] satisfies Parts<Value>;
}

type Difference = Record<string, unknown>;

/** The fields that differ, each with both values. Nested records are compared field by field. */
export function objectDiff(left: Fields<unknown>): (right: Fields<unknown>) => Difference;
export function objectDiff(left: Fields<unknown>, right: Fields<unknown>): Difference;
export function objectDiff(
  left: Fields<unknown>,
  right?: Fields<unknown>,
): Difference | ((right: Fields<unknown>) => Difference) {
  if (!right) return (later: Fields<unknown>) => objectDiff(left, later);
  const keys = new Set([...Object.keys(left), ...Object.keys(right)]);
  const differing = [...keys].filter((key) => !dequal(left[key], right[key]));
  return Object.fromEntries(differing.map((key) => [key, differenceOf(left[key], right[key])]));
}

const differenceOf = (left: unknown, right: unknown) =>
  isPlainRecord(left) && isPlainRecord(right) ? objectDiff(left, right) : [left, right];

const isPlainRecord = (value: unknown): value is Fields<unknown> => isPlainObject(value);

/** A copy of a feed's data. Nested lists and records are copied too, other objects are shared. */
export function copyData<Data>(data: Data): Data {
  const copy = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(copy);
    if (!isPlainRecord(value)) return value;
    return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, copy(inner)]));
  };
  return copy(data) as Data;
}

/** Names that would change the prototype which all records share. */
const RESERVED = ["__proto__", "constructor", "prototype"];

/** Adds fresher data to a value. Nested records are merged, and everything else is replaced, lists included. */
export function mergeData<Data extends object>(data: Data, fresh: object): Data {
  const changes = Object.entries(fresh)
    .filter(([key, value]) => value !== undefined && !RESERVED.includes(key))
    .map(([key, value]): [string, unknown] => {
      const known: unknown = Reflect.get(data, key);
      if (!isPlainRecord(value)) return [key, value];
      return [key, mergeData(isPlainRecord(known) ? known : {}, value)];
    });
  return { ...data, ...Object.fromEntries(changes) };
}
