import { getPlatformKey } from "../../../shared/platformKeys";

export const getValue = (key: string, values: Readonly<Record<string, unknown>>): unknown =>
  values[key] ?? null;

export type Lookup = (key: string) => unknown;

/** The value configured for this kind of television, or else the common one. */
export const lookupIn =
  (values: Readonly<Record<string, unknown>>): Lookup =>
  (key) =>
    getValue(getPlatformKey(key), values) || getValue(key, values);
