import type {
  CellStyle,
  CellStyles,
  ConfigurationValues,
  UIComponentRecord,
} from "@sunvale/config/formats";
import { flattenFields, type ManifestFields } from "@sunvale/config/manifest/fieldTypes";
import { memoise } from "@sunvale/config/values/memoise";
import { populateStyles } from "@sunvale/config/values/populate";
import { applyTransform } from "@sunvale/config/values/transforms";
import { remapUpdatedKeys } from "@sunvale/config/values/updatedKeys";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { isTV } from "@sunvale/host/platform";
import { findCellStyle } from "@sunvale/rendering/cells/cellUtils";
import { getPlatformKey } from "../shared/platformKeys";

/** The part of a cell's manifest that describes its configuration. */
export interface CellManifest {
  styles: { fields: ManifestFields; updated_keys?: Record<string, string> };
  assets: { fields: ManifestFields; updated_keys?: Record<string, string> };
}

export interface CellValues {
  /** Every value by its key, in the manifest's order. */
  record: ConfigurationValues;
  value: (key: string) => unknown;
  /** The value of the key for this platform, or else of the common key. */
  platformValue: (key: string) => unknown;
}

export const getValue = (key: string, record: ConfigurationValues): unknown => {
  const value = record[key];
  return value === undefined || Number.isNaN(value) ? null : value;
};

export function toCellValues(
  record: ConfigurationValues,
  isDeclared: (key: string) => boolean,
): CellValues {
  const value = (key: string) => getValue(key, record);
  const textValue = (key: string) => isDeclared(key) && value(key);
  return {
    record,
    value,
    platformValue: (key) => textValue(getPlatformKey(key)) || textValue(key),
  };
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
const cellFields = memoise(
  ({ styles, assets }: CellManifest): ManifestFields => [...styles.fields, ...assets.fields],
);

const declaredKeys = memoise(
  (fields: ManifestFields) => new Set(flattenFields(fields).map(({ key }) => key)),
);

const readSwitch = applyTransform("switch");

/** Values without a field, whose type is therefore unknown: numbers and switches may be stored as texts. */
function readUndeclared(fields: ManifestFields, values: ConfigurationValues): ConfigurationValues {
  const declared = declaredKeys(fields);
  const read = { ...values };
  for (const key of Object.keys(values)) {
    if (declared.has(key)) continue;
    read[key] = toNumber(values[key]) ?? readSwitch(values[key]);
    // An empty or zero text size of this platform is replaced by the common one.
    const own = getPlatformKey(key);
    if (Number(read[own]) === 0) read[own] = read[key];
  }
  return read;
}

/** A cell style's values over the manifest's defaults; assets win over styles of the same name. */
export function fillCellValues(
  manifest: CellManifest,
  configuration: Partial<CellStyle["configuration"]> | undefined,
): ConfigurationValues {
  const fields = cellFields(manifest);
  const values = { ...configuration?.styles, ...configuration?.assets };
  return populateStyles(fields, readUndeclared(fields, values));
}

export function readCellValues(
  options: { component: UIComponentRecord; cellStyles: CellStyles },
  manifest: CellManifest,
): CellValues {
  const { configuration } = extractConfiguration(options, manifest);
  const declared = declaredKeys(cellFields(manifest));
  // Phones' cells differ in which sizes each platform has of its own. A key from another cell must not win over theirs.
  return toCellValues(
    fillCellValues(manifest, configuration),
    (key) => isTV() || declared.has(key),
  );
}
