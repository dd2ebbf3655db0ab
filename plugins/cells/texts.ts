import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { CellElementSpec, StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import { getDurationInMinutes, getKeyForLabel } from "@sunvale/rendering/cells/cellUtils";
import { compact, text, view } from "@sunvale/rendering/cells/specs";
import type { CellValues } from "./cellValues";
import { mapSelfAlignment, radius, spacing } from "./placement";
import { ProgressBar } from "./progressBar";

/** The platform's own size, font and spacing; what is not set is left to the toolkit. */
export const fontStyle = ({ platformValue }: CellValues, prefix: string): StyleRecord => ({
  lineHeight: platformValue(`${prefix}_line_height`) || undefined,
  letterSpacing: platformValue(`${prefix}_letter_spacing`) || undefined,
  fontSize: platformValue(`${prefix}_font_size`) || undefined,
  fontFamily: platformValue(`${prefix}_font_family`) || undefined,
});

interface LabelOptions {
  color: unknown;
  backgroundColor: unknown;
  maxWidth: number | string;
  /** Cells differ in where a text without an alignment goes. */
  alignmentFallback?: "center" | "flex-start";
  /** What a cell adds to its labels' look. */
  extra?: StyleRecord;
}

/** One text of the entry, or nothing while it is switched off. */
function TextLabel(
  values: CellValues,
  name: string,
  { color, backgroundColor, maxWidth, alignmentFallback, extra }: LabelOptions,
): CellElementSpec | null {
  const value = (suffix: string) => values.value(`${name}_${suffix}`);
  if (!value("switch")) return null;
  const path = getKeyForLabel(value("data_key"), value("custom_data_key")).filter(Boolean);
  const label = text(
    {
      textAlign: value("text_alignment"),
      alignSelf: mapSelfAlignment(value("text_alignment"), alignmentFallback),
      backgroundColor,
      color,
      ...fontStyle(values, name),
      ...spacing(values, "margin", name),
      ...spacing(values, "padding", name),
      borderRadius: radius(value("corner_radius")),
      overflow: "hidden",
      maxWidth,
      ...extra,
    },
    {
      data: path.length > 0 ? [{ propName: "label", func: "path", args: path }] : [],
      props: { numberOfLines: value("number_of_lines"), transformText: value("text_transform") },
    },
  );
  return { ...label, name };
}

/** A label between the progress bars that may stand above and below it. */
export function TextLabelWithProgressBar(
  values: CellValues,
  name: string,
  options: LabelOptions,
): CellElementSpec | null {
  const elements = compact([
    ProgressBar(values, `above_${name}`),
    TextLabel(values, name, options),
    ProgressBar(values, `below_${name}`),
  ]);
  return elements.length > 0 ? { ...view({ flexDirection: "column" }, ...elements), name } : null;
}

const runtimeOf = ({ extensions }: FeedEntry) => getDurationInMinutes(extensions?.duration);

/** How long the entry runs, in the corner of its image. */
export function RuntimeLabel(values: CellValues, extra?: StyleRecord): CellElementSpec | null {
  const value = (suffix: string) => values.value(`runtime_label_${suffix}`);
  if (!value("enable")) return null;
  return view(
    {
      position: "absolute",
      bottom: 0,
      right: 0,
      borderRadius: radius(value("corner_radius")),
      marginBottom: value("margin_bottom"),
      marginRight: value("margin_right"),
      ...spacing(values, "padding", "runtime_label"),
      backgroundColor: value("background_color"),
    },
    text(
      { ...fontStyle(values, "runtime_label"), color: value("font_color"), ...extra },
      {
        data: [{ propName: "label", func: runtimeOf }],
        props: { numberOfLines: values.value("text_label_1_number_of_lines") },
      },
    ),
  );
}
