/*
 * Describes the text label of a cell as a manifest group, once for televisions and once for
 * phones. Each list of templates starts with the switch that enables the label, and the rest are
 * mapped so that they show only while it is on. The custom data key is the exception, as it brings
 * its own conditions. The exported functions join a list with the caller's defaults and wrap the
 * result in a group.
 */
import {
  type Defaults,
  type FieldCondition,
  type FieldTemplate,
  fieldsGroup,
  generateFieldsFromDefaults,
  ORVOIFEST_FIELDS,
  rows,
} from "./fields";
import type { ManifestFieldGroup } from "./fieldTypes";
import { ALIGNMENTS, DATA_KEYS, SPACING_KEYS, TRANSFORMS } from "./textOptions";

const { color_picker, number_input, select, text_input, font_selector } = ORVOIFEST_FIELDS;

const WHEN_SHOWN: FieldCondition = { key: "switch", section: "styles", value: true };
const DATA_KEY_TOOLTIP = "What data key from feed entry should be rendered in this field.";

/**
 * Needs two things at once: the label is switched on and its data key is "other". The maps below
 * recognise this template by identity, so the lists must hold this very object and not a copy.
 */
const CUSTOM_DATA_KEY: FieldTemplate = {
  type: text_input,
  suffix: "custom data key",
  rules: "all_conditions",
  conditions: [{ key: "data key", section: "styles", value: "other" }, WHEN_SHOWN],
};

/**
 * Puts the platform's word before each suffix: "lg" with "font size" gives "lg font size", after
 * "lg font family".
 */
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
/**
 * The same three sizes as for televisions in another order, which carries over to the order of the
 * templates.
 */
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
    // The general condition would replace the pair that this template brings.
    if (template === CUSTOM_DATA_KEY) return template;
    const isSelect = template.type === select;
    // The blank tooltip stands before the spread so that a template's own tooltip wins. Selects
    // get no blank one, and the data key keeps its explanation.
    return {
      ...(isSelect ? {} : { tooltip: "" }),
      ...template,
      rules: "conditional",
      conditions: [WHEN_SHOWN],
    };
  }),
];

/**
 * Unlike the television list, this one adds conditions without setting `rules` or blank tooltips.
 */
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

/**
 * The empty `customDataKey` comes after the caller's defaults and so overrides any value given
 * there.
 */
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

/**
 * The defaults are passed on as they are, without the empty `customDataKey` that the television
 * version adds.
 */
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
