import type { ConfigurationValues } from "../formats";
import { flattenFields, type ManifestFields } from "../manifest/fieldTypes";
import { isRecord } from "./isRecord";
import { memoise } from "./memoise";
import { applyTransform } from "./transforms";

const SWITCH_NUMBERS = new Map<unknown, boolean>([
  [1, true],
  ["1", true],
  [0, false],
  ["0", false],
]);

const toUsable = new Map<string, (read: unknown, value: unknown) => unknown>([
  // A switch may be stored as a number, and a reader would take "0" for on.
  ["switch", (read, value) => SWITCH_NUMBERS.get(value) ?? read],
  // What is no number counts as not set: in a style it would break the layout.
  ["number_input", (read) => (Number.isNaN(read) ? null : read)],
]);

function readerOf(type: string): (value: unknown) => unknown {
  const transform = applyTransform(type);
  const correct = toUsable.get(type);
  return correct ? (value) => correct(transform(value), value) : transform;
}

interface Reader {
  key: string;
  read: (value: unknown) => unknown;
  initialValue: unknown;
}

/** Cells have hundreds of fields, and every rail reads all of its own. */
const toReaders = memoise((fields: ManifestFields): Reader[] =>
  flattenFields(fields).map(({ key, type, initial_value, sections }) => {
    if (Array.isArray(sections)) return { key, ...sectionsReader(sections) };
    const read = readerOf(type);
    const initialValue = initial_value === undefined ? undefined : read(initial_value);
    return { key, read, initialValue };
  }),
);

/** A field with sections is a record of them, each with fields of its own. */
function sectionsReader(sections: { key: string; fields: ManifestFields }[]) {
  const read = (value: unknown) =>
    Object.fromEntries(
      sections.map(({ key, fields }) => [
        key,
        populateConfigurationValues(fields, isRecord(value) ? value[key] : undefined),
      ]),
    );
  return { read, initialValue: read(undefined) };
}

const NOTHING: ConfigurationValues = {};

function fill(readers: readonly Reader[], configured: ConfigurationValues, skipDefaults: boolean) {
  const result: ConfigurationValues = {};
  for (const { key, read, initialValue } of readers) {
    const value = Object.hasOwn(configured, key) ? configured[key] : undefined;
    if (value !== undefined) result[key] = read(value);
    else if (!skipDefaults && initialValue !== undefined) result[key] = initialValue;
  }
  // Readers know keys that no field names.
  for (const key of Object.keys(configured)) {
    if (!Object.hasOwn(result, key)) result[key] = configured[key];
  }
  return result;
}

const filled = memoise((fields: ManifestFields) =>
  memoise((configured: ConfigurationValues) => fill(toReaders(fields), configured, false)),
);

/** Callers share what equal calls give, so none may write into it. */
type Populated = Readonly<ConfigurationValues>;

function populate(fields: ManifestFields, values: unknown, skipDefaults: boolean): Populated {
  // A plugin's configuration that did not parse is still a text.
  const configured = isRecord(values) ? values : NOTHING;
  return skipDefaults ? fill(toReaders(fields), configured, true) : filled(fields)(configured);
}

/** What is configured, read as the manifest's fields mean it, over their initial values. */
export function populateConfigurationValues(
  fields: ManifestFields,
): (values: unknown, skipDefaults?: boolean) => Populated;
export function populateConfigurationValues(
  fields: ManifestFields,
  values: unknown,
  skipDefaults?: boolean,
): Populated;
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
