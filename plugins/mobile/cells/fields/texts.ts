/*
 * Builds the manifest field groups that configure a cell's text labels and its runtime label.
 * textLabel turns a label's name into the prefix of its keys and takes its defaults from LINES,
 * while runtimeLabel uses fixed keys that begin with runtime. Both put the switch first and pass
 * the other fields through whileOn or shownWhileOn together with the path of that switch. The
 * order of the spreads is the order of the fields in the group.
 */
import { ORVOIFEST_FIELDS } from "@sunvale/config/manifest/fields";
import type { ManifestField, ManifestFieldGroup } from "@sunvale/config/manifest/fieldTypes";
import { color, field, number, toggle } from "@sunvale/config/manifest/makeFields";
import { toSnakeCase } from "@sunvale/config/manifest/naming";
import { ALIGNMENTS, DATA_KEYS, TRANSFORMS } from "@sunvale/config/manifest/textOptions";
import { edges, openGroup, shownWhileOn, whileOn } from "../../../cells/fields";
import { WHITE } from "./looks";

const { font_selector } = ORVOIFEST_FIELDS;
/**
 * Transparent white, so not the same value as CLEAR in looks.ts, which is transparent black; only
 * WHITE is shared with that file.
 */
const CLEAR = "rgba(255, 255, 255, 0)";

/** The defaults of the three labels that all cells show. */
const LINES = {
  section: {
    dataKey: "extensions.section",
    fontColor: "rgba(4, 207, 153, 1)",
    weight: "Bold",
    fontSize: 11,
    lineHeight: 14,
    iosSpacing: -0.2,
  },
  title: {
    dataKey: "title",
    fontColor: WHITE,
    weight: "Bold",
    fontSize: 15,
    lineHeight: 20,
    iosSpacing: -0.4,
  },
  summary: {
    dataKey: "summary",
    fontColor: "rgba(255, 255, 255, 0.8)",
    weight: "Medium",
    fontSize: 13,
    lineHeight: 18,
    iosSpacing: -0.4,
  },
};

interface TextLabel {
  label: string;
  /**
   * Picks the defaults only. The keys come from the label, so two labels may share a line without
   * sharing keys.
   */
  line: keyof typeof LINES;
  isOn?: boolean;
  margins: readonly number[];
  /** The key of a label's font, which differs between cells. */
  fontKey: (platform: "ios" | "android") => string;
}

export function textLabel({
  label,
  line,
  isOn = true,
  margins,
  fontKey,
}: TextLabel): ManifestFieldGroup {
  // Stored values are found by these keys, so a new wording of the label also renames its keys,
  // and values stored under the former ones no longer match.
  const name = toSnakeCase(label);
  // Conditions name a field by its path, with styles/ in front, whereas the field's own key has no
  // such part.
  const isShown = `styles/${name}_switch`;
  const { dataKey, fontColor, weight, fontSize, lineHeight, iosSpacing } = LINES[line];
  const key = (suffix: string) => `${name}_${suffix}`;
  // This field has a condition of its own, the choice "other" as data key, set before whileOn
  // receives it with the rest.
  const customDataKey: ManifestField = {
    ...field(key("custom_data_key"), "text_input", "Custom data key"),
    conditional_fields: [{ key: `styles/${name}_data_key`, condition_value: "other" }],
  };
  // With the line title the fonts default to SFProText-Bold and Roboto-Bold, the size to 15 and
  // the line height to 20. Each focused colour starts equal to its plain one, so the two look
  // alike until one of them is configured.
  return openGroup(label, [
    toggle(key("switch"), "enable", isOn),
    ...whileOn(isShown, [
      field(key("data_key"), "select", "Data key", dataKey, {
        options: DATA_KEYS,
        tooltip: "What data key from feed entry should be rendered in this field.",
      }),
      customDataKey,
      color(key("font_color"), "Font color", fontColor),
      color(key("font_color_focused"), "Focused Font color", fontColor),
    ]),
    ...shownWhileOn(isShown, [
      field(key(fontKey("ios")), font_selector.ios, "iOS Font Family", `SFProText-${weight}`, {
        placeholder: "Select font",
      }),
      field(
        key(fontKey("android")),
        font_selector.android,
        "Android Font Family",
        `Roboto-${weight}`,
        { placeholder: "Select font" },
      ),
    ]),
    ...whileOn(isShown, [
      number(key("font_size"), "Font size", fontSize),
      number(key("line_height"), "Line height", lineHeight),
      number(key("android_letter_spacing"), "Android letter spacing", 0),
      number(key("ios_letter_spacing"), "iOS letter spacing", iosSpacing),
      field(key("text_alignment"), "select", "Text alignment", "left", { options: ALIGNMENTS }),
      field(key("text_transform"), "select", "Text transform", "default", { options: TRANSFORMS }),
      number(key("number_of_lines"), "Number of lines", 1),
      ...edges(name, "Margin", margins),
      ...edges(name, "Padding"),
      color(key("background_color"), "Background color", CLEAR),
      color(key("background_color_focused"), "Focused background color", CLEAR),
    ]),
    ...shownWhileOn(isShown, [number(key("corner_radius"), "Corner radius", 0)]),
  ]);
}

const RUNTIME_ON = "styles/runtime_switch";

/**
 * A function, so that each group gets field objects of its own.
 */
const commonMetrics = () => [
  number("runtime_font_size", "Font size", 11),
  number("runtime_line_height", "Line height", 14),
  number("runtime_android_letter_spacing", "Android letter spacing", 0),
  number("runtime_ios_letter_spacing", "iOS letter spacing", 0),
];

/**
 * A list given as metrics replaces the common fields instead of adding to them. withColor wraps
 * the font colour alone; the background colour goes through whileOn in any case.
 */
export const runtimeLabel = (
  metrics: ManifestField[] = commonMetrics(),
  withColor: typeof whileOn = whileOn,
): ManifestFieldGroup =>
  openGroup("Runtime label", [
    toggle("runtime_switch", "enable", false),
    ...withColor(RUNTIME_ON, [color("runtime_font_color", "Font color", WHITE)]),
    ...shownWhileOn(RUNTIME_ON, [
      field(
        "runtime_font_family_ios_font_selector",
        font_selector.ios,
        "iOS Font Family",
        "SFProText-Medium",
        { placeholder: "select font" },
      ),
      field(
        "runtime_font_family_android_font_selector",
        font_selector.android,
        "Android Font Family",
        "Roboto-Medium",
        { placeholder: "select font" },
      ),
    ]),
    ...whileOn(RUNTIME_ON, [
      ...metrics,
      ...edges("runtime", "Padding", [1, 4, 1, 4]),
      color("runtime_background_color", "Background color", "rgba(0, 0, 0, 0.9)"),
      number("runtime_corner_radius", "Corner radius", 2),
      number("runtime_margin_right", "Margin right", 10),
      number("runtime_margin_bottom", "Margin Bottom", 10),
    ]),
  ]);
