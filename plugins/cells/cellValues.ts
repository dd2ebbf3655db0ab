import type { CellStyles, ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { flattenFields, type ManifestFields } from "@sunvale/config/manifest/fieldTypes";
import { memoise } from "@sunvale/config/values/memoise";
import { populateConfigurationValues } from "@sunvale/config/values/populate";
import { remapUpdatedKeys } from "@sunvale/config/values/updatedKeys";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { findCellStyle } from "@sunvale/rendering/cells/cellUtils";
import { getPlatformKey } from "./platformKeys";

/** What a cell's manifest says of its configuration. */
export interface CellManifest {
  styles: { fields: ManifestFields; updated_keys?: Record<string, string> };
  assets: { fields: ManifestFields; updated_keys?: Record<string, string> };
}

export interface CellValues {
  /** Every value by its key, in the manifest's order. */
  record: ConfigurationValues;
  value: (key: string) => unknown;
  /** The value meant for this platform, else the common one. */
  platformValue: (key: string) => unknown;
}

export const getValue = (key: string, record: ConfigurationValues): unknown => {
  const value = record[key];
  return value === undefined || Number.isNaN(value) ? null : value;
};

export function toCellValues(record: ConfigurationValues): CellValues {
  const value = (key: string) => getValue(key, record);
  return { record, value, platformValue: (key) => value(getPlatformKey(key)) || value(key) };
}

/** The component's cell style, under the names that the manifest uses now. */
export function extractConfiguration(
  { component, cellStyles }: { component: UIComponentRecord; cellStyles: CellStyles },
  manifest: CellManifest,
) {
  const style = findCellStyle(component, cellStyles);
  return {
    ...style,
    componentType: component.component_type,
    configuration: style?.configuration && remapUpdatedKeys(manifest, style.configuration),
  };
}

/** All fields of a cell, as one list that stays the same. */
export const cellFields = memoise(
  ({ styles, assets }: CellManifest): ManifestFields => [...styles.fields, ...assets.fields],
);

const declaredKeys = memoise(
  (fields: ManifestFields) => new Set(flattenFields(fields).map(({ key }) => key)),
);

/** No field says what these are, and a style takes a size that was stored as a text only as a number. */
function readUndeclared(fields: ManifestFields, values: ConfigurationValues): ConfigurationValues {
  const declared = declaredKeys(fields);
  const read = { ...values };
  for (const key of Object.keys(values)) {
    if (!declared.has(key)) read[key] = toNumber(values[key]) ?? values[key];
  }
  return read;
}

/** A cell style's values over the manifest's defaults; assets win over styles of the same name. */
export function readCellValues(
  options: { component: UIComponentRecord; cellStyles: CellStyles },
  manifest: CellManifest,
): CellValues {
  const { configuration } = extractConfiguration(options, manifest);
  const values = { ...configuration?.styles, ...configuration?.assets };
  const fields = cellFields(manifest);
  return toCellValues(populateConfigurationValues(fields, readUndeclared(fields, values)));
}
