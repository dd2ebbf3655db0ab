/*
 * Builds the manifest field groups for action buttons on televisions: one for their container and
 * one for each button with up to two labels. Fields are generated from defaults and templates,
 * then passed through steps that add conditions, each naming the switch that must be on for the
 * field to show. These steps find the switches by position or by the end of a key, so the order of
 * the fields and the wording of the suffixes matter. The buttons refer to the container by fixed
 * keys, so its label has to become `tv_buttons_container` in snake case.
 */
import {
  type ConditionalField,
  type Defaults,
  type FieldTemplate,
  fieldsGroup,
  generateFieldsFromDefaultsWithoutPrefixedLabel,
  getConditionalField,
  ORVOIFEST_FIELDS,
  rows,
} from "./fields";
import type { ManifestField, ManifestFieldGroup } from "./fieldTypes";
import { capitalize, toSnakeCase } from "./naming";
import { TV_FONT_KEY_DATA } from "./tvTextFields";

const { color_picker, number_input, select } = ORVOIFEST_FIELDS;
const MARGINS = ["margin top", "margin right", "margin bottom", "margin left"];

/**
 * Anything but a list counts as no conditions, so appending to such a field starts a new list.
 */
const conditionsOf = (field: ManifestField): ConditionalField[] =>
  Array.isArray(field.conditional_fields) ? field.conditional_fields : [];

/**
 * The key includes its section, such as `styles/`, unlike the keys given to the label fields
 * below.
 */
const isTrue = (key: string): ConditionalField => ({ key, condition_value: true });

/**
 * Keeps the earlier conditions and returns a copy; the field passed in is not changed.
 */
const appendConditional = (field: ManifestField, key: string): ManifestField => ({
  ...field,
  conditional_fields: [...conditionsOf(field), isTrue(key)],
});

export const appendConditionalToFirst = (key: string) => (fields: readonly ManifestField[]) =>
  fields.map((field, index) => (index === 0 ? appendConditional(field, key) : field));

/**
 * Counterpart of `appendConditionalToFirst`. The first field of a set is taken to be its switch,
 * which must not depend on itself: it gets the outer condition, and the rest get the switch as
 * theirs.
 */
export const appendConditionalToRest = (key: string) => (fields: readonly ManifestField[]) =>
  fields.map((field, index) => (index === 0 ? field : appendConditional(field, key)));

/** The fields of an asset are shown only while that asset is enabled. */
export const appendConditionalFieldForAssetEnabled =
  (label: string) => (fields: readonly ManifestField[]) =>
    fields.map((field) =>
      field.key.includes("_asset_") && !field.key.endsWith("_asset_enabled")
        ? {
            ...field,
            conditional_fields: [isTrue(`styles/${toSnakeCase(label)}_asset_enabled`)],
          }
        : field,
    );

const tvActionButtonContainerFields = (positions: readonly string[]): FieldTemplate[] => [
  ...rows(ORVOIFEST_FIELDS.switch, "buttons enabled", "independent styles"),
  {
    type: select,
    suffix: "position",
    options: positions,
    tooltip:
      "<on_top> means that button is placed above all labels. Choose label name here to place button below specific label.",
  },
  { type: select, suffix: "align", options: ["left", "center", "right"] },
  ...rows(number_input, ...MARGINS, "horizontal gutter"),
];

export function tvActionButtonsContainer({
  label,
  description,
  defaults,
}: {
  label: string;
  description: string;
  defaults: Defaults & { position: readonly string[] };
}): ManifestFieldGroup {
  const fields = generateFieldsFromDefaultsWithoutPrefixedLabel(
    label,
    defaults,
    tvActionButtonContainerFields(defaults.position),
  );
  // The switch is recognised by this ending, which comes from the "buttons enabled" template. It
  // is left without the condition, because once turned off it would hide itself.
  const enabled = "_buttons_enabled";
  const key = `styles/${toSnakeCase(label)}${enabled}`;
  return fieldsGroup(
    label,
    description,
    fields.map((field) => (field.key.endsWith(enabled) ? field : appendConditional(field, key))),
  );
}

/**
 * Order matters: `tvActionButton` treats the first field as the button's switch, and exempts the
 * first two, switch and action, from the condition on independent styles.
 */
const TV_ACTION_BUTTON_FIELDS: FieldTemplate[] = [
  ...rows(ORVOIFEST_FIELDS.switch, "button enabled"),
  {
    type: select,
    suffix: "assign action",
    options: [
      { text: "play", value: "navigation_action" },
      { text: "favorite", value: "local_storage_favourites_action" },
    ],
  },
  { type: select, suffix: "display mode", options: ["dynamic", "fixed", "fixed_center"] },
  ...rows(number_input, "fixed and fixed_center width"),
  ...rows(
    color_picker,
    "background color",
    "focused background color",
    "background border color",
    "focused background border color",
  ),
  ...rows(
    number_input,
    "background corner radius",
    "background border thickness",
    "background padding top",
    "background padding right",
    "background padding bottom",
    "background padding left",
  ),
  ...rows(ORVOIFEST_FIELDS.switch, "asset enabled"),
  { type: select, suffix: "asset alignment", options: ["left", "right"] },
  ...rows(number_input, "asset height", "asset width", ...MARGINS.map((name) => `asset ${name}`)),
];

/**
 * Without defaults there are no fields, which is how a button goes without a label. Properties
 * that `TV_FONT_KEY_DATA` doesn't know are dropped. The conditional field comes first because the
 * caller treats the first field as the label's toggle.
 */
export function tvActionButtonLabel(label: string, defaults?: Defaults | null): ManifestField[] {
  if (!defaults) return [];
  return [
    ...getConditionalField(label, defaults, "styles/").fields,
    ...Object.entries(defaults).flatMap(([property, value]) => {
      const entry = TV_FONT_KEY_DATA.get(property);
      if (!entry) return [];
      const { name, type, options } = entry;
      return {
        label: capitalize(name),
        key: `${toSnakeCase(label)}_${toSnakeCase(name)}`,
        type,
        initial_value: value,
        ...(options && { options }),
      };
    }),
  ];
}

export function tvActionButton({
  label,
  description,
  defaults,
  label1Defaults,
  label2Defaults,
  isFirstButton = false,
}: {
  label: string;
  description: string;
  defaults: Defaults;
  label1Defaults?: Defaults | null;
  label2Defaults?: Defaults | null;
  isFirstButton?: boolean;
}): ManifestFieldGroup {
  const buttonEnabled = `styles/${toSnakeCase(label)}_button_enabled`;
  // Works from the inside out. The asset step comes last because it replaces conditions instead of
  // adding to them: for the label "Play", `play_asset_height` ends up with
  // `styles/play_asset_enabled` alone, while `play_asset_enabled` keeps the condition on the
  // button.
  const button = appendConditionalFieldForAssetEnabled(label)(
    appendConditionalToFirst("styles/tv_buttons_container_buttons_enabled")(
      appendConditionalToRest(buttonEnabled)(
        generateFieldsFromDefaultsWithoutPrefixedLabel(label, defaults, TV_ACTION_BUTTON_FIELDS),
      ),
    ),
  );
  // The number comes from the position in the list, so the second label is still "Label 2" when
  // the first has no defaults.
  const labels = [label1Defaults, label2Defaults].flatMap((labelDefaults, index) => {
    const name = `${label} Label ${index + 1}`;
    return appendConditionalToFirst(buttonEnabled)(
      appendConditionalToRest(`styles/${toSnakeCase(name)}_toggle`)(
        tvActionButtonLabel(name, labelDefaults),
      ),
    );
  });
  // On buttons after the first, all fields but the first two also need independent styles to be
  // on. `play_asset_height` then has two conditions.
  const fields = [...button, ...labels].map((field, index) => {
    const placed =
      isFirstButton || index < 2
        ? field
        : appendConditional(field, "styles/tv_buttons_container_independent_styles");
    // Several conditions must hold together; a field with fewer than two keeps the rules it came
    // with.
    return conditionsOf(placed).length > 1 ? { ...placed, rules: "all_conditions" } : placed;
  });
  return fieldsGroup(label, description, fields);
}
