import {
  isGroup,
  type ManifestField,
  type ManifestFieldGroup,
  type ManifestFields,
  type ManifestItem,
} from "./fieldTypes";
import { capitalize, isDefined, toCamelCase, toSentence, toSnakeCase } from "./naming";

/** The field types of the configuration tool. */
export const ORVOIFEST_FIELDS = {
  color_picker: "color_picker_rgba",
  switch: "switch",
  text_input: "text_input",
  number_input: "number_input",
  select: "select",
  multi_select: "multi_select",
  file: "uploader",
  font_selector: {
    ios: "ios_font_selector",
    android: "android_font_selector",
    tvos: "tvos_font_selector",
    lg: "lg_tv_font_selector",
    samsung: "samsung_font_selector",
    roku: "roku_font_selector",
  },
} as const;

export interface ConditionalField {
  key: string;
  condition_value: unknown;
}

export interface FieldCondition {
  /** The suffix of another field of the same list. */
  key: string;
  section?: "styles" | "assets";
  value: unknown;
}

/** A field without its key and label, which are made from the name of the text or asset that it belongs to. */
export interface FieldTemplate {
  type: string;
  suffix: string;
  options?: readonly (string | { text: string; value: unknown })[];
  tooltip?: string;
  rules?: "conditional" | "all_conditions";
  conditions?: readonly FieldCondition[];
}

export type Defaults = Readonly<Record<string, unknown>>;

/** Templates for the many fields that have only a type and a suffix. */
export const rows = (type: string, ...suffixes: string[]): FieldTemplate[] =>
  suffixes.map((suffix) => ({ type, suffix }));

export const fieldsGroup = (
  label: string,
  tooltip: string,
  fields: ManifestFields,
  folded = true,
): ManifestFieldGroup => ({ group: true, label, tooltip, folded, fields });

const toConditionalFields = (label: string, conditions: readonly FieldCondition[]) =>
  conditions.map(
    ({ key, section, value }): ConditionalField => ({
      key: `${section ? `${section}/` : ""}${toSnakeCase(label)}_${toSnakeCase(key)}`,
      condition_value: value,
    }),
  );

interface Naming {
  label: (suffix: string) => string;
  part: (suffix: string) => string;
  initialValue: (value: unknown) => unknown;
}

/** Makes a field only when there is a default for it, so that one list of templates serves many manifests. */
const generate = (
  label: string,
  defaults: Defaults,
  templates: readonly FieldTemplate[],
  naming: Naming,
): ManifestField[] =>
  templates.flatMap(({ suffix, conditions, ...template }) => {
    const value = defaults[toCamelCase(suffix)];
    if (!isDefined(value)) return [];
    return {
      ...template,
      label: naming.label(suffix),
      key: `${toSnakeCase(label)}_${toSnakeCase(naming.part(suffix))}`,
      initial_value: naming.initialValue(value),
      ...(conditions && { conditional_fields: toConditionalFields(label, conditions) }),
    };
  });

export const generateFieldsFromDefaults = (
  label: string,
  defaults: Defaults,
  templates: readonly FieldTemplate[],
): ManifestField[] =>
  generate(label, defaults, templates, {
    label: capitalize,
    part: (suffix) => (suffix === "enable" ? "switch" : suffix),
    initialValue: (value) => value,
  });

/** A default that is a list of options selects its first one. */
export const generateFieldsFromDefaultsWithoutPrefixedLabel = (
  label: string,
  defaults: Defaults,
  templates: readonly FieldTemplate[],
): ManifestField[] =>
  generate(label, defaults, templates, {
    label: toSentence,
    part: (suffix) => suffix,
    initialValue: (value) => (Array.isArray(value) ? value[0] : value),
  });

/** The switch that turns a group of fields on, and the condition that hides them while it is off. */
export function getConditionalField(label: string, defaults: Defaults, prefix = "") {
  if (!isDefined(defaults.enable)) return { fields: [], conditionalField: {} };
  const key = `${toSnakeCase(label)}_toggle`;
  const toggle: ManifestField = {
    type: ORVOIFEST_FIELDS.switch,
    label: `Enable ${label}`,
    key,
    initial_value: defaults.enable,
  };
  const conditional_fields: ConditionalField[] = [
    { key: `${prefix}${key}`, condition_value: true },
  ];
  return { fields: [toggle], conditionalField: { conditional_fields } };
}

const isConditional = (
  field: ManifestItem,
): field is ManifestField & { conditional_fields: ConditionalField[] } =>
  Array.isArray(Reflect.get(field, "conditional_fields"));

/** The plugin gallery shows all fields in one section, so their conditions must name that section. */
export const remapConditionalFieldsForPluginGallery = (...items: ManifestFields): ManifestItem[] =>
  items.map((item) => {
    if (isGroup(item)) {
      return { ...item, fields: remapConditionalFieldsForPluginGallery(...item.fields) };
    }
    if (!isConditional(item)) return item;
    return {
      ...item,
      conditional_fields: item.conditional_fields.map((condition) => ({
        ...condition,
        key: `custom_configuration_fields/${condition.key.replace("general/", "").replace("styles/", "")}`,
      })),
    };
  });
