/*
 * Describes the badge and progress bar settings of a cell as manifest groups. Both lists of
 * templates begin with a switch, and every later template passes through `withCondition`, which
 * ties it to that switch. The templates and the defaults are then joined by the field generator,
 * with the defaults named by the camel-case form of each suffix.
 */
import {
  type FieldCondition,
  type FieldTemplate,
  fieldsGroup,
  generateFieldsFromDefaults,
  ORVOIFEST_FIELDS,
  rows,
} from "./fields";
import type { ManifestFieldGroup } from "./fieldTypes";
import { capitalize, toCamelCase, toSnakeCase } from "./naming";

const { color_picker, number_input, select, text_input, file } = ORVOIFEST_FIELDS;
const MARGINS = ["margin top", "margin right", "margin bottom", "margin left"];

const WHEN_ON: FieldCondition = { key: "switch", section: "assets", value: true };

/**
 * Replaces any rules and conditions that the template already has, so it suits templates that
 * depend on the switch alone.
 */
const withCondition = (rules: FieldTemplate["rules"]) => (template: FieldTemplate) => ({
  ...template,
  rules,
  conditions: [WHEN_ON],
});

// Badges

const ENTRY_TYPES = ["static", "program", "feed", "link", "article", "channel", "video"];

/**
 * The switch stays outside the mapped list, or it would depend on itself. Each entry type gives
 * two files: "video badge" and "video badge focused".
 */
const TV_CELL_BADGE_FIELDS: FieldTemplate[] = [
  ...rows(ORVOIFEST_FIELDS.switch, "enable"),
  ...[
    ...rows(file, ...ENTRY_TYPES.flatMap((type) => [`${type} badge`, `${type} badge focused`])),
    ...[1, 2, 3].flatMap((number) => [
      ...rows(text_input, `content type custom badge ${number}`),
      ...rows(file, `custom badge ${number}`, `custom badge ${number} focused`),
    ]),
    {
      type: select,
      suffix: "position",
      options: ["center", "top left", "top right", "bottom left", "bottom right"].map((name) => ({
        text: capitalize(name),
        value: toSnakeCase(name),
      })),
    },
    ...rows(number_input, "width", "height", ...MARGINS),
  ].map(withCondition("conditional")),
];

/**
 * Every template first gets an empty default, then the real values overwrite some of them:
 * `marginTop` goes from an empty text to 0. The blanks must therefore stay first.
 */
const BADGE_DEFAULTS = {
  ...Object.fromEntries(TV_CELL_BADGE_FIELDS.map(({ suffix }) => [toCamelCase(suffix), ""])),
  enable: true,
  position: "center",
  width: 60,
  height: 60,
  ...Object.fromEntries(MARGINS.map((margin) => [toCamelCase(margin), 0])),
};

export const tvBadges = (): ManifestFieldGroup =>
  fieldsGroup(
    "Badges",
    "",
    generateFieldsFromDefaults("content_badge", BADGE_DEFAULTS, TV_CELL_BADGE_FIELDS),
    false,
  );

// Progress bar

export const DEFAULT_POSITION = "on_top_of_image";
/**
 * Offered as a choice only to callers that set `useBottomOfCell`.
 */
export const BOTTOM_OF_CELL_POSITION = "bottom_of_cell";

interface ProgressBarSettings {
  enable?: boolean;
  hideUnwatched?: boolean;
  totalBarColor?: string;
  totalBarCornerRadius?: number;
  progressBarColor?: string;
  progressBarCornerRadius?: number;
  height?: number;
  marginTop?: number;
  marginRight?: number;
  marginBottom?: number;
  marginLeft?: number;
  /**
   * `default` is turned into snake case and should then equal the value of an offered option. Each
   * text label adds two options: "title" gives `above_title` and `below_title`.
   */
  position: { default: string; useBottomOfCell?: boolean; textLabels?: readonly string[] };
}

const progressBarFields = ({
  useBottomOfCell,
  textLabels = [],
}: ProgressBarSettings["position"]): FieldTemplate[] => [
  ...rows(ORVOIFEST_FIELDS.switch, "enable"),
  ...[
    ...rows(ORVOIFEST_FIELDS.switch, "hide unwatched"),
    ...rows(color_picker, "total bar color"),
    ...rows(number_input, "total bar corner radius"),
    ...rows(color_picker, "progress bar color"),
    ...rows(number_input, "progress bar corner radius", "height", ...MARGINS),
    {
      type: select,
      suffix: "position",
      options: [
        { text: "On Top of Image", value: DEFAULT_POSITION },
        ...(useBottomOfCell ? [{ text: "Bottom of cell", value: BOTTOM_OF_CELL_POSITION }] : []),
        ...textLabels.flatMap((name) =>
          ["Above", "Below"].map((place) => ({
            text: `${place} ${capitalize(name)}`,
            value: `${place.toLowerCase()}_${toSnakeCase(name)}`,
          })),
        ),
      ],
    },
  ].map(withCondition("all_conditions")),
];

/**
 * `position` is taken out of the settings because it is an object that also shapes the options;
 * the field itself needs a single text as its value.
 */
export const tvProgressBar = ({ position, ...settings }: ProgressBarSettings): ManifestFieldGroup =>
  fieldsGroup(
    "Progress Bar",
    "",
    generateFieldsFromDefaults(
      "progress_bar",
      { ...settings, position: toSnakeCase(position.default) },
      progressBarFields(position),
    ),
    false,
  );

/**
 * The same function under a second name, so a change to the television version changes phones,
 * too.
 */
export const mobileProgressBar = tvProgressBar;
