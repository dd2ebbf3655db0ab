/*
 * Turns a label and a set of defaults into the manifest fields that style a text or a button. A
 * default gives its field an initial value, and for many fields its presence also decides whether
 * the field exists. buttonKey hands fontKey the defaults of its label, keeps spacing and box for
 * the button itself, and applies one condition throughout.
 */
import { type Defaults, getConditionalField, ORVOIFEST_FIELDS } from "./fields";
import type { ManifestField } from "./fieldTypes";
import { isDefined, toCamelCase, toSnakeCase } from "./naming";
import { SPACING_KEYS, TRANSFORMS } from "./textOptions";

const { color_picker, number_input, select, font_selector } = ORVOIFEST_FIELDS;

/** The fields for those margins and paddings that have a default. */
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

/** The fields of a text on phones and tablets. */
export function fontKey(label: string, defaults: Defaults, condition?: object): ManifestField[] {
  const { fields, conditionalField } = getConditionalField(label, defaults);
  // Only null or undefined falls back to the text's own condition. buttonKey passes the button's,
  // so the label's fields follow the button.
  const extra = condition ?? conditionalField;
  const prefix = toSnakeCase(label);
  // A missing default leaves initial_value out altogether. The condition is spread last, so it
  // wins over a property of the same name.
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
  // Fields without whenGiven are built in any case: with { fontSize: 18 } alone, eight fields
  // follow those of getConditionalField, and only the font size has an initial value.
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

/**
 * Name of the default, words for both label and key, field type. Rewording a row therefore changes
 * its key as well.
 */
const BUTTON_BOX = [
  ["backgroundColor", "background color", color_picker],
  ["focusedBackgroundColor", "focused background color", color_picker],
  ["cornerRadius", "corner radius", number_input],
  ["borderWidth", "border width", number_input],
  ["borderColor", "border color", color_picker],
  ["focusedBorderColor", "focused border color", color_picker],
  ["borderCornerRadius", "border corner radius", number_input],
] as const;

/**
 * Withheld from the label: fontKey would otherwise build spacing, background and corner fields for
 * it from values meant for the button.
 */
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
  // For the label Buy, a fontSize becomes "Buy label font size", but a marginTop becomes "Buy
  // margin top". The extra word also separates the label's keys from the button's.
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
