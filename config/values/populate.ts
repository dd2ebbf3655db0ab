import type { ConfigurationValues } from "../formats";
import { flattenFields, type ManifestFields } from "../manifest/fieldTypes";
import { fieldReader, isNeeded } from "./fieldReader";
import { isRecord } from "./isRecord";
import { memoise } from "./memoise";
import { ownMember } from "./ownMember";
import { isEmptyOrNil } from "./transforms";

interface Reader {
  key: string;
  read: (value: unknown) => unknown;
  initialValue: unknown;
  isNeeded?: boolean;
}

/** Cells have hundreds of fields and every rail reads them all, so their readers are made once. */
const toReaders = memoise((fields: ManifestFields): Reader[] =>
  flattenFields(fields).map((field) => {
    const { key, initial_value, sections } = field;
    if (Array.isArray(sections)) return { key, ...sectionsReader(sections) };
    const read = fieldReader(field);
    const initialValue = initial_value === undefined ? undefined : read(initial_value);
    return { key, read, initialValue, isNeeded: isNeeded(field) };
  }),
);

/** A field with sections holds a record of styles for each of them. */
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
  /** Initial values also replace needed values that are stored empty. */
  fillsNeeded?: boolean;
}

function fill(
  readers: readonly Reader[],
  configured: ConfigurationValues,
  { skipDefaults, fillsNeeded }: Filling,
): Populated {
  const result: ConfigurationValues = {};
  for (const { key, read, initialValue, isNeeded } of readers) {
    const stored = ownMember(configured, key);
    const value = stored === undefined ? undefined : read(stored);
    const isMissing = value === undefined || (fillsNeeded && isNeeded && isEmptyOrNil(value));
    if (isMissing && !skipDefaults && initialValue !== undefined) result[key] = initialValue;
    else if (value !== undefined) result[key] = value;
  }
  // Some code reads keys that no field declares.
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

/** Equal calls share one result, so callers must not change it. */
type Populated = Readonly<ConfigurationValues>;

/** A configuration that could not be parsed is still a text. */
const recordOf = (values: unknown) => (isRecord(values) ? values : NOTHING);

const populate = (fields: ManifestFields, values: unknown, skipDefaults: boolean): Populated =>
  skipDefaults
    ? fill(toReaders(fields), recordOf(values), { skipDefaults })
    : filled(fields)(recordOf(values));

/** Reads the configured values by their fields, and adds the initial values of those that are not set. */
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

/** The same for drawing: needed values that are stored empty get their initial value, too. */
export const populateStyles = (fields: ManifestFields, values: unknown): Populated =>
  styled(fields)(recordOf(values));
