import type { ConfigurationValues } from "../formats";
import { flattenFields, type ManifestFields } from "../manifest/fieldTypes";
import { fieldReader, isNeeded } from "./fieldReader";
import { isRecord } from "./isRecord";
import { memoise } from "./memoise";
import { isEmptyOrNil } from "./transforms";

interface Reader {
  key: string;
  read: (value: unknown) => unknown;
  initialValue: unknown;
  isNeeded?: boolean;
}

/** Cells have hundreds of fields, and every rail reads all of its own. */
const toReaders = memoise((fields: ManifestFields): Reader[] =>
  flattenFields(fields).map((field) => {
    const { key, initial_value, sections } = field;
    if (Array.isArray(sections)) return { key, ...sectionsReader(sections) };
    const read = fieldReader(field);
    const initialValue = initial_value === undefined ? undefined : read(initial_value);
    return { key, read, initialValue, isNeeded: isNeeded(field) };
  }),
);

/** A field with sections is a record of them, each with the looks of one text. */
function sectionsReader(sections: { key: string; fields: ManifestFields }[]) {
  const read = (value: unknown) =>
    Object.fromEntries(
      sections.map(({ key, fields }) => [
        key,
        populateStyles(fields, isRecord(value) ? value[key] : undefined),
      ]),
    );
  return { read, initialValue: read(undefined) };
}

const NOTHING: ConfigurationValues = {};

interface Filling {
  skipDefaults?: boolean;
  /** Initial values take the place of needed ones that are stored empty, too. */
  fillsNeeded?: boolean;
}

function fill(
  readers: readonly Reader[],
  configured: ConfigurationValues,
  { skipDefaults, fillsNeeded }: Filling,
): Populated {
  const result: ConfigurationValues = {};
  for (const { key, read, initialValue, isNeeded } of readers) {
    const stored = Object.hasOwn(configured, key) ? configured[key] : undefined;
    const value = stored === undefined ? undefined : read(stored);
    const isMissing = value === undefined || (fillsNeeded && isNeeded && isEmptyOrNil(value));
    if (isMissing && !skipDefaults && initialValue !== undefined) result[key] = initialValue;
    else if (value !== undefined) result[key] = value;
  }
  // Readers know keys that no field names.
  for (const key of Object.keys(configured)) {
    if (!Object.hasOwn(result, key)) result[key] = configured[key];
  }
  return result;
}

const filledWith = (filling: Filling) =>
  memoise((fields: ManifestFields) =>
    memoise((configured: ConfigurationValues) => fill(toReaders(fields), configured, filling)),
  );

const filled = filledWith({});
const styled = filledWith({ fillsNeeded: true });

/** Callers share what equal calls give, so none may write into it. */
type Populated = Readonly<ConfigurationValues>;

/** A plugin's configuration that did not parse is still a text. */
const recordOf = (values: unknown) => (isRecord(values) ? values : NOTHING);

const populate = (fields: ManifestFields, values: unknown, skipDefaults: boolean): Populated =>
  skipDefaults
    ? fill(toReaders(fields), recordOf(values), { skipDefaults })
    : filled(fields)(recordOf(values));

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

/** The same for what is drawn with these values alone: where a needed one is stored empty, it takes the initial one. */
export const populateStyles = (fields: ManifestFields, values: unknown): Populated =>
  styled(fields)(recordOf(values));
