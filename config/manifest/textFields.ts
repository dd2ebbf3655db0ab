import {
  type Defaults,
  type FieldCondition,
  type FieldTemplate,
  fieldsGroup,
  generateFieldsFromDefaults,
  getConditionalField,
  ORVOIFEST_FIELDS,
  rows,
} from "./fields";
import { capitalize, isDefined, toCamelCase, toSnakeCase } from "./naming";
import type { ManifestField, ManifestFieldGroup } from "./populate";

const { color_picker, number_input, select, text_input, file, font_selector } = ORVOIFEST_FIELDS;

const asOptions = (...values: string[]) =>
  values.map((value) => ({ text: capitalize(value), value }));

const DATA_KEYS = [
  "summary",
  "title",
  "published",
  "updated",
  "author.name",
  "extensions.section",
  "other",
].map((value) => ({ text: value, value }));
const ALIGNMENTS = asOptions("left", "right", "center");
export const TRANSFORMS = asOptions("default", "uppercase", "lowercase", "capitalize");
const PLAIN_TRANSFORMS = ["default", "uppercase", "lowercase", "capitalize"];

export const SPACING_KEYS = [
  "margin top",
  "margin right",
  "margin bottom",
  "margin left",
  "padding top",
  "padding right",
  "padding bottom",
  "padding left",
];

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
  name: string;
  type: string;
  options?: readonly { text: string; value: string }[];
  tooltip?: string;
}

const fontRows = (word: string, selector: string): FontKeyField[] => [
  { name: `${word} font family`, type: selector },
  ...["font size", "line height", "letter spacing"].map((name) => ({
    name: `${word} ${name}`,
    type: number_input,
  })),
];

/** The fields of a TV text by the property that gives their default. */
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

const WHEN_SHOWN: FieldCondition = { key: "switch", section: "styles", value: true };
const DATA_KEY_TOOLTIP = "What data key from feed entry should be rendered in this field.";

const CUSTOM_DATA_KEY: FieldTemplate = {
  type: text_input,
  suffix: "custom data key",
  rules: "all_conditions",
  conditions: [{ key: "data key", section: "styles", value: "other" }, WHEN_SHOWN],
};

const cellFont = (word: string, selector: string, ...sizes: string[]): FieldTemplate[] => [
  ...rows(selector, `${word} font family`),
  ...rows(number_input, ...sizes.map((size) => `${word} ${size}`)),
];

const TEXT_SELECTS: FieldTemplate[] = [
  { type: select, suffix: "text alignment", options: ALIGNMENTS },
  { type: select, suffix: "text transform", options: TRANSFORMS },
];
const FONT_COLORS = rows(
  color_picker,
  "font color",
  "font color focused",
  "font color selected",
  "font color focused selected",
);
const TV_SIZES = ["font size", "letter spacing", "line height"];
const MOBILE_SIZES = ["font size", "line height", "letter spacing"];

const TV_CELL_LABEL_FIELDS: FieldTemplate[] = [
  { type: ORVOIFEST_FIELDS.switch, suffix: "enable", tooltip: "" },
  ...[
    { type: select, suffix: "data key", options: DATA_KEYS, tooltip: DATA_KEY_TOOLTIP },
    CUSTOM_DATA_KEY,
    ...FONT_COLORS,
    ...cellFont("android", font_selector.android, ...TV_SIZES),
    ...cellFont("tvOS", font_selector.tvos, ...TV_SIZES),
    ...cellFont("samsung", font_selector.samsung, ...TV_SIZES),
    ...cellFont("lg", font_selector.lg, ...TV_SIZES),
    ...TEXT_SELECTS,
    ...rows(number_input, "number of lines", ...SPACING_KEYS),
    ...rows(
      color_picker,
      "background color",
      "focused background color",
      "selected background color",
      "focused selected background color",
    ),
    ...rows(number_input, "corner radius"),
  ].map((template): FieldTemplate => {
    if (template === CUSTOM_DATA_KEY) return template;
    const isSelect = template.type === select;
    return {
      ...(isSelect ? {} : { tooltip: "" }),
      ...template,
      rules: "conditional",
      conditions: [WHEN_SHOWN],
    };
  }),
];

const MOBILE_CELL_LABEL_FIELDS: FieldTemplate[] = [
  ...rows(ORVOIFEST_FIELDS.switch, "enable"),
  ...[
    { type: select, suffix: "data key", options: DATA_KEYS, tooltip: DATA_KEY_TOOLTIP },
    CUSTOM_DATA_KEY,
    ...FONT_COLORS,
    ...cellFont("iOS", font_selector.ios, ...MOBILE_SIZES),
    ...cellFont("android", font_selector.android, ...MOBILE_SIZES),
    ...TEXT_SELECTS,
    ...rows(number_input, "number of lines", ...SPACING_KEYS),
    ...rows(
      color_picker,
      "background color",
      "selected background color",
      "focused background color",
      "focused selected background color",
    ),
    ...rows(number_input, "corner radius"),
  ].map(
    (template): FieldTemplate =>
      template === CUSTOM_DATA_KEY ? template : { ...template, conditions: [WHEN_SHOWN] },
  ),
];

/** The margins and paddings that the defaults name. */
export const spacingKey = (
  label: string,
  defaults: Defaults,
  extra: object = {},
): ManifestField[] =>
  SPACING_KEYS.filter((name) => isDefined(defaults[toCamelCase(name)])).map((name) => ({
    type: number_input,
    label: `${label} ${name}`,
    key: `${toSnakeCase(label)}_${toSnakeCase(name)}`,
    initial_value: defaults[toCamelCase(name)],
    ...extra,
  }));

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
  return [
    ...fields,
    ...Object.entries(defaults).flatMap(([property, value]) => {
      const entry = TV_FONT_KEY_DATA.get(property);
      if (!entry) return [];
      const { name, type, options, tooltip } = entry;
      const field: ManifestField = {
        label: capitalize(name),
        key: `${prefix}_${toSnakeCase(name)}`,
        type,
        initial_value: value,
        ...(options && { options }),
        ...(tooltip && { label_tooltip: tooltip }),
        ...conditionalField,
      };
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

/** The fields of a text on phones and tablets. */
export function fontKey(label: string, defaults: Defaults, condition?: object): ManifestField[] {
  const { fields, conditionalField } = getConditionalField(label, defaults);
  const extra = condition ?? conditionalField;
  const prefix = toSnakeCase(label);
  const field = (type: string, words: string, key: string, property: string, options?: object) => ({
    type,
    label: `${label} ${words}`,
    key: `${prefix}_${key}`,
    ...(isDefined(defaults[property]) && { initial_value: defaults[property] }),
    ...options,
    ...extra,
  });
  const whenGiven = (...given: Parameters<typeof field>) =>
    isDefined(defaults[given[3]]) ? [field(...given)] : [];
  const alignments = ["center", "left", "right"].map((value) => ({ text: value, value }));
  return [
    ...fields,
    field(color_picker, "font color", "font_color", "fontColor"),
    ...whenGiven(color_picker, "focused font color", "focused_font_color", "focusedFontColor"),
    field(number_input, "font size", "font_size", "fontSize"),
    field(font_selector.ios, "font iOS", "ios_font_family", "fontFamilyiOS"),
    field(font_selector.android, "font Android", "android_font_family", "fontFamilyAndroid"),
    field(number_input, "line height", "line_height", "lineHeight"),
    field(number_input, "letter spacing iOS", "letter_spacing_ios", "letterSpacingiOS"),
    field(number_input, "letter spacing android", "letter_spacing_android", "letterSpacingAndroid"),
    field(select, "text transform", "text_transform", "textTransform", { options: TRANSFORMS }),
    ...whenGiven(select, "text alignment", "text_alignement", "textAlignement", {
      options: alignments,
    }),
    ...whenGiven(number_input, "number of lines", "number_of_lines", "numberOfLines"),
    ...spacingKey(label, defaults, extra),
    ...whenGiven(color_picker, "background color", "background_color", "backgroundColor"),
    ...whenGiven(number_input, "corner radius", "corner_radius", "cornerRadius"),
  ];
}

const BUTTON_BOX = [
  ["backgroundColor", "background color", color_picker],
  ["focusedBackgroundColor", "focused background color", color_picker],
  ["cornerRadius", "corner radius", number_input],
  ["borderWidth", "border width", number_input],
  ["borderColor", "border color", color_picker],
  ["focusedBorderColor", "focused border color", color_picker],
  ["borderCornerRadius", "border corner radius", number_input],
] as const;

const NOT_OF_THE_LABEL = [
  "enable",
  ...SPACING_KEYS.map(toCamelCase),
  "backgroundColor",
  "focusedBackgroundColor",
  "cornerRadius",
];

export function buttonKey(label: string, defaults: Defaults): ManifestField[] {
  const { fields, conditionalField } = getConditionalField(label, defaults);
  const labelDefaults = Object.fromEntries(
    Object.entries(defaults).filter(([property]) => !NOT_OF_THE_LABEL.includes(property)),
  );
  const box = BUTTON_BOX.filter(([property]) => isDefined(defaults[property]));
  return [
    ...fields,
    ...fontKey(`${label} label`, labelDefaults, conditionalField),
    ...spacingKey(label, defaults, conditionalField),
    ...box.map(([property, name, type]) => ({
      type,
      label: `${label} ${name}`,
      key: `${toSnakeCase(label)}_${toSnakeCase(name)}`,
      initial_value: defaults[property],
      ...conditionalField,
    })),
  ];
}

export const tvMenuLabel = (
  label: string,
  tooltip: string,
  defaults: Defaults,
): ManifestFieldGroup =>
  fieldsGroup(label, tooltip, generateFieldsFromDefaults(label, defaults, TV_MENU_LABEL_FIELDS));

export const tvCellLabel = ({
  label,
  description,
  defaults,
  groupFolded,
}: {
  label: string;
  description: string;
  defaults: Defaults;
  groupFolded?: boolean;
}): ManifestFieldGroup =>
  fieldsGroup(
    label,
    description,
    generateFieldsFromDefaults(label, { ...defaults, customDataKey: "" }, TV_CELL_LABEL_FIELDS),
    groupFolded,
  );

export const mobileCellLabel = (
  label: string,
  tooltip: string,
  defaults: Defaults,
  folded?: boolean,
): ManifestFieldGroup =>
  fieldsGroup(
    label,
    tooltip,
    generateFieldsFromDefaults(label, defaults, MOBILE_CELL_LABEL_FIELDS),
    folded,
  );
