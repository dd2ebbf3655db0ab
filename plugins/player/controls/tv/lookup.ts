import { getPlatformKey } from "../../../shared/platformKeys";

export const getValue = (key: string, values: Readonly<Record<string, unknown>>): unknown =>
  values[key] ?? null;

export type Lookup = (key: string) => unknown;

/** What is configured for this television, else for all. */
export const lookupIn =
  (values: Readonly<Record<string, unknown>>): Lookup =>
  (key) =>
    getValue(getPlatformKey(key), values) || getValue(key, values);
