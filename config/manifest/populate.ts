import type { ConfigurationValues } from "../formats";
import { applyTransform } from "./values";

export interface ManifestField {
  key: string;
  type: string;
  label?: string;
  initial_value?: unknown;
  [member: string]: unknown;
}

export interface ManifestFieldGroup {
  group: true;
  label: string;
  tooltip?: string;
  folded: boolean;
  fields: ManifestFields;
  rules?: string;
  conditional_fields?: readonly object[];
}

export type ManifestFields = readonly (ManifestField | ManifestFieldGroup)[];

export const isGroup = (item: ManifestField | ManifestFieldGroup): item is ManifestFieldGroup =>
  "fields" in item;

const flattened = new WeakMap<ManifestFields, ManifestField[]>();

/** A manifest's fields taken out of their groups; worked out once for each list. */
export function flattenFields(fields: ManifestFields): ManifestField[] {
  const known = flattened.get(fields);
  if (known) return known;
  const flat = fields.flatMap((item) => (isGroup(item) ? flattenFields(item.fields) : [item]));
  flattened.set(fields, flat);
  return flat;
}

/** A plugin's configuration that did not parse is still a text. */
const asRecord = (values: unknown): ConfigurationValues =>
  typeof values === "object" && values !== null && !Array.isArray(values) ? { ...values } : {};

const SWITCH_NUMBERS = new Map<unknown, boolean>([
  [1, true],
  ["1", true],
  [0, false],
  ["0", false],
]);

/** A switch may be stored as a number, and a reader would take "0" for on. */
const readValue = (type: string, value: unknown) =>
  (type === "switch" ? SWITCH_NUMBERS.get(value) : undefined) ?? applyTransform(type)(value);

function populate(fields: ManifestFields, values: unknown, skipDefaults: boolean) {
  const configured = asRecord(values);
  const result: ConfigurationValues = {};
  for (const { key, type, initial_value } of flattenFields(fields)) {
    const value = Object.hasOwn(configured, key) ? configured[key] : undefined;
    const chosen = value === undefined && !skipDefaults ? initial_value : value;
    if (chosen !== undefined) result[key] = readValue(type, chosen);
  }
  // Readers know keys that no field names.
  for (const [key, value] of Object.entries(configured)) {
    if (!Object.hasOwn(result, key)) result[key] = value;
  }
  return result;
}

/** What is configured, read as the manifest's fields mean it, over their initial values. */
export function populateConfigurationValues(
  fields: ManifestFields,
): (values: unknown, skipDefaults?: boolean) => ConfigurationValues;
export function populateConfigurationValues(
  fields: ManifestFields,
  values: unknown,
  skipDefaults?: boolean,
): ConfigurationValues;
export function populateConfigurationValues(
  fields: ManifestFields,
  ...rest: [] | [values: unknown, skipDefaults?: boolean]
) {
  if (rest.length === 0) {
    return (values: unknown, skipDefaults = false) => populate(fields, values, skipDefaults);
  }
  const [values, skipDefaults = false] = rest;
  return populate(fields, values, skipDefaults);
}

interface Section {
  updated_keys?: Readonly<Record<string, string>> | null;
}

/** A component's sections under the keys that its manifest has now. A value under the current key wins. */
export function remapUpdatedKeys<Sections extends Record<string, unknown>>(
  manifest: { [section in keyof Sections]?: unknown },
  sections: Sections,
): { [section in keyof Sections]: ConfigurationValues } {
  const remapped = Object.entries(sections).map(([name, values]) => {
    const result = asRecord(values);
    const section: unknown = Reflect.get(manifest, name);
    for (const [old, current] of Object.entries(updatedKeys(section))) {
      if (!Object.hasOwn(result, old)) continue;
      const isCurrentSet = ![undefined, null, ""].includes(result[current] as null);
      if (!isCurrentSet) result[current] = result[old];
      delete result[old];
    }
    return [name, result];
  });
  return Object.fromEntries(remapped);
}

const updatedKeys = (section: unknown): Record<string, string> =>
  typeof section === "object" && section !== null ? ((section as Section).updated_keys ?? {}) : {};
