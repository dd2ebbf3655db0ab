/*
 * Produces the label fields of television cells with their starting values. textLabel turns a few
 * choices into the full defaults of one text, while runtimeLabel lists its fields one by one and
 * ties them to a switch. Both repeat their font settings for each of PLATFORMS, so a platform
 * added there reaches both. labelKeys works apart from them and maps old key names to present
 * ones, such as title_toggle to title_switch.
 */
import { tvCellLabel } from "@sunvale/config/manifest/cellLabelFields";
import { ORVOIFEST_FIELDS } from "@sunvale/config/manifest/fields";
import type { ManifestFieldGroup } from "@sunvale/config/manifest/fieldTypes";
import { color, field, number, toggle, when } from "@sunvale/config/manifest/makeFields";
import { edges, openGroup } from "../../../cells/fields";
import { NONE, PLATFORMS, radius, SOFT_WHITE, WHITE } from "./looks";

/** Older keys, from before all cells used the same names for their labels' fields. */
export const labelKeys = (labels: string[]) =>
  Object.fromEntries(
    labels.flatMap((name) => [
      [`${name}_toggle`, `${name}_switch`],
      [`${name}_focused_font_color`, `${name}_font_color_focused`],
    ]),
  );

export const runtimeLabel = ({
  fontColor = SOFT_WHITE,
  hasTextRadius = false,
}: {
  fontColor?: string;
  /**
   * Picks the builder of the corner radius field: radius makes a text input that also takes
   * percentages, number a plain number. Both take key, label and value in the same order, so
   * either fits the call below.
   */
  hasTextRadius?: boolean;
} = {}) => {
  const key = (name: string) => `runtime_label_${name}`;
  const { font_selector } = ORVOIFEST_FIELDS;
  // The switch stays outside the mapped list, because there it would get a condition on its own
  // value. The other 25 fields get that condition from the map.
  return openGroup("Runtime label", [
    toggle(key("enable"), "enable", false),
    ...[
      color(key("font_color"), "Font color", fontColor),
      ...PLATFORMS.flatMap((platform) => [
        number(key(`${platform}_font_size`), `${platform} font size`, 18),
        number(key(`${platform}_letter_spacing`), `${platform} letter spacing`, 0),
        number(key(`${platform}_line_height`), `${platform} line height`, 24),
        field(
          key(`${platform}_font_family`),
          font_selector[platform],
          `${platform} font family`,
          "Ubuntu-Medium",
        ),
      ]),
      ...edges("runtime_label", "Padding", [6, 12, 6, 12]),
      color(key("background_color"), "Background color", "rgba(0, 0, 0, 0.65)"),
      (hasTextRadius ? radius : number)(key("corner_radius"), "Corner radius", 4),
      number(key("margin_right"), "Margin right", 20),
      number(key("margin_bottom"), "Margin bottom", 20),
    ].map((each) => ({ ...each, ...when("styles/runtime_label_enable", true) })),
  ]);
};

interface TextLabel {
  label: string;
  isOn: boolean;
  isTitle?: boolean;
  margins?: number[];
  tvosLetterSpacing?: number;
  /**
   * Adds four colour keys for selected cells; without it those keys are absent from the defaults,
   * not merely empty.
   */
  hasSelectedStates?: boolean;
}

/** The fields of a label. The title is larger and brighter than the lines below it. */
export function textLabel({
  label,
  isOn,
  isTitle = false,
  margins = [],
  tvosLetterSpacing = 0,
  hasSelectedStates = false,
}: TextLabel): ManifestFieldGroup {
  // Also used for the focused and selected states, so by default the text keeps its colour when
  // the state changes.
  const fontColor = isTitle ? WHITE : SOFT_WHITE;
  const fonts = PLATFORMS.flatMap((platform) => [
    [`${platform}FontFamily`, isTitle ? "Ubuntu-Medium" : "Ubuntu-Regular"],
    [`${platform}FontSize`, isTitle ? 24 : 22],
    [`${platform}LetterSpacing`, platform === "tvos" ? tvosLetterSpacing : 0],
    [`${platform}LineHeight`, isTitle ? 29 : 33],
  ]);
  // The order is top, right, bottom, left, and missing values become 0: [0, 0, 8] gives a bottom
  // margin of 8 and a left margin of 0.
  const [marginTop = 0, marginRight = 0, marginBottom = 0, marginLeft = 0] = margins;
  return tvCellLabel({
    label,
    description: "",
    groupFolded: false,
    defaults: {
      enable: isOn,
      dataKey: isTitle ? "title" : "summary",
      fontColor,
      fontColorFocused: fontColor,
      ...Object.fromEntries(fonts),
      textAlignment: "left",
      textTransform: "default",
      numberOfLines: 1,
      marginTop,
      marginRight,
      marginBottom,
      marginLeft,
      paddingTop: 0,
      paddingRight: 0,
      paddingBottom: 0,
      paddingLeft: 0,
      backgroundColor: NONE,
      focusedBackgroundColor: NONE,
      ...(hasSelectedStates && {
        fontColorSelected: fontColor,
        fontColorFocusedSelected: fontColor,
        selectedBackgroundColor: NONE,
        focusedSelectedBackgroundColor: NONE,
      }),
      cornerRadius: 0,
    },
  });
}
