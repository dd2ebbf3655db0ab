/*
 * Builds the manifest fields for texts, menu labels and positioned elements on televisions. There
 * are two ways through it: fontKeyTV walks over the defaults and looks each one up in
 * TV_FONT_KEY_DATA, while the two group builders pass a fixed list of templates to
 * generateFieldsFromDefaults. In the first, the caller's defaults decide which fields exist and in
 * what order.
 */
import {
  type Defaults,
  type FieldTemplate,
  fieldsGroup,
  generateFieldsFromDefaults,
  getConditionalField,
  ORVOIFEST_FIELDS,
  rows,
} from "./fields";
import type { ManifestField, ManifestFieldGroup } from "./fieldTypes";
import { capitalize, toCamelCase, toSnakeCase } from "./naming";
import { ALIGNMENTS, DATA_KEYS, PLAIN_TRANSFORMS, SPACING_KEYS, TRANSFORMS } from "./textOptions";

const { color_picker, number_input, select, text_input, file, font_selector } = ORVOIFEST_FIELDS;

/**
 * The states end in a space because they are joined directly to the word. The empty one gives the
 * plain name: "font" becomes "font color", "focused font color", "selected font color" and
 * "selected and focused font color".
 */
const TV_COLOR_STATES = ["", "focused ", "selected ", "selected and focused "];
const stateColors = (word: string) =>
  rows(color_picker, ...TV_COLOR_STATES.map((state) => `${state}${word} color`));

const ABSOLUTE_POSITION_FIELDS: FieldTemplate[] = [
  ...rows(number_input, "width", "x position", "y position"),
  ...rows(number_input, "padding top", "padding right", "padding left", "padding bottom"),
  ...rows(color_picker, "background color"),
  ...rows(file, "background image"),
];

interface FontKeyField {
  /**
   * Serves three purposes: in camel case it is the name of the default, capitalized it is the
   * label, and in snake case it ends the key. Renaming an entry changes all three.
   */
  name: string;
  type: string;
  options?: readonly { text: string; value: string }[];
  tooltip?: string;
}

/**
 * Gives four rows for each platform: "LG" yields "LG font family", "LG font size", "LG line
 * height" and "LG letter spacing". Only the family uses the platform's own selector.
 */
const fontRows = (word: string, selector: string): FontKeyField[] => [
  { name: `${word} font family`, type: selector },
  ...["font size", "line height", "letter spacing"].map((name) => ({
    name: `${word} ${name}`,
    type: number_input,
  })),
];

/** The fields of a TV text, by the name of their default. */
export const TV_FONT_KEY_DATA = new Map<string, FontKeyField>(
  [
    { name: "data key", type: select, options: DATA_KEYS },
    { name: "placeholder font color", type: color_picker },
    { name: "font color", type: color_picker },
    { name: "focused font color", type: color_picker },
    ...fontRows("tvOS", font_selector.tvos),
    ...fontRows("android", font_selector.android),
    ...fontRows("LG", font_selector.lg),
    ...fontRows("samsung", font_selector.samsung),
    ...fontRows("roku", font_selector.roku),
    { name: "text alignment", type: select, options: ALIGNMENTS },
    { name: "text transform", type: select, options: TRANSFORMS },
    { name: "number of lines", type: number_input },
    ...SPACING_KEYS.map((name) => ({ name, type: number_input })),
    { name: "background_color", type: color_picker },
    { name: "focused background color", type: color_picker },
    {
      name: "corner radius",
      type: text_input,
      tooltip: "please provide a number of pixels or a % value",
    },
  ].map((field) => [toCamelCase(field.name), field]),
);

const menuFont = (word: string, selector: string): FieldTemplate[] => [
  ...rows(selector, `${word} font family`),
  ...rows(number_input, `${word} font size`, `${word} line height`, `${word} letter spacing`),
];

/**
 * The text transform is written out as an object because it carries options, which the calls of
 * rows here do not pass.
 */
const TV_MENU_LABEL_FIELDS: FieldTemplate[] = [
  ...rows(ORVOIFEST_FIELDS.switch, "enabled"),
  ...stateColors("underline"),
  ...rows(number_input, "underline thickness", "underline corner radius"),
  ...stateColors("font"),
  ...menuFont("tvos", font_selector.tvos),
  ...menuFont("android tv", font_selector.android),
  ...menuFont("samsung", font_selector.samsung),
  ...menuFont("LG", font_selector.lg),
  { type: select, suffix: "text transform", options: PLAIN_TRANSFORMS },
  ...rows(number_input, "number of lines", ...SPACING_KEYS),
  ...stateColors("text background"),
  ...stateColors("text border"),
  ...rows(number_input, "text border thickness", "text border corner radius"),
];

export const absolutePositionElement = (
  label: string,
  tooltip: string,
  defaults: Defaults,
): ManifestFieldGroup =>
  fieldsGroup(
    label,
    tooltip,
    generateFieldsFromDefaults(label, defaults, ABSOLUTE_POSITION_FIELDS),
  );

/** The fields of a TV text, in the order of its defaults. */
export function fontKeyTV(label: string, defaults: Defaults): ManifestField[] {
  const { fields, conditionalField } = getConditionalField(label, defaults, "styles/");
  const prefix = toSnakeCase(label);
  // The order of the properties in the defaults becomes the order of the fields, so moving a
  // default moves its field.
  return [
    ...fields,
    ...Object.entries(defaults).flatMap(([property, value]) => {
      const entry = TV_FONT_KEY_DATA.get(property);
      // A default without an entry, such as "enable", is skipped silently, and so is a misspelled
      // one.
      if (!entry) return [];
      const { name, type, options, tooltip } = entry;
      // The label names only the property, not the element; the element's name is in the key
      // alone. Options and tooltip are left out when the entry has none.
      const field: ManifestField = {
        label: capitalize(name),
        key: `${prefix}_${toSnakeCase(name)}`,
        type,
        initial_value: value,
        ...(options && { options }),
        ...(tooltip && { label_tooltip: tooltip }),
        ...conditionalField,
      };
      // The data key brings a second field for free text, directly after it and under the same
      // condition. That field has no initial value.
      if (property !== "dataKey") return [field];
      const customKey: ManifestField = {
        type: text_input,
        label: "Custom data key",
        key: `${prefix}_custom_data_key`,
        ...conditionalField,
      };
      return [field, customKey];
    }),
  ];
}

export const tvMenuLabel = (
  label: string,
  tooltip: string,
  defaults: Defaults,
): ManifestFieldGroup =>
  fieldsGroup(label, tooltip, generateFieldsFromDefaults(label, defaults, TV_MENU_LABEL_FIELDS));
