import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { isWeb } from "@sunvale/host/platform";
import type { CellElementSpec, StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import { getDurationInMinutes } from "@sunvale/rendering/cells/cellUtils";
import { text, view } from "@sunvale/rendering/cells/specs";
import type { CellValues } from "../../cells/cellValues";
import { labelText, withProgressBars } from "../../cells/labels";
import { mapSelfAlignment, radius, spacing } from "../../cells/placement";

/** The platform's own size, font and spacing; what is not set is left to the toolkit. */
export const fontStyle = ({ platformValue }: CellValues, prefix: string): StyleRecord => ({
  lineHeight: platformValue(`${prefix}_line_height`) || undefined,
  letterSpacing: platformValue(`${prefix}_letter_spacing`) || undefined,
  fontSize: platformValue(`${prefix}_font_size`) || undefined,
  fontFamily: platformValue(`${prefix}_font_family`) || undefined,
});

/** Thinner letters on the web family's dark screens. */
export const withAntialiasing = (): StyleRecord =>
  isWeb() ? { WebkitFontSmoothing: "antialiased", MozOsxFontSmoothing: "grayscale" } : {};

export const getTextTransform = (transform: unknown): unknown => {
  const name = typeof transform === "string" ? transform.toLowerCase() : "";
  return name === "" || name === "default" ? "none" : transform;
};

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
    labelText(values, name),
  );
  return { ...label, name };
}

export const TextLabelWithProgressBar = (values: CellValues, name: string, options: LabelOptions) =>
  withProgressBars(values, name, TextLabel(values, name, options));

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
