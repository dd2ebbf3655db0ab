import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { isWeb } from "@sunvale/host/platform";
import type { CellElementSpec, StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import { text } from "@sunvale/rendering/cells/specs";
import type { CellValues } from "../../cells/cellValues";
import { fontStyle, labelText, withProgressBars } from "../../cells/labels";
import { mapSelfAlignment, radius, spacing } from "../../cells/placement";
import { RuntimeBox } from "../../cells/runtime";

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
  /** What there is for the label and its margins. */
  width: number;
  /** Cells differ in where a text without an alignment goes. */
  alignmentFallback?: "center" | "flex-start";
  /** What a cell adds to its labels' look. */
  extra?: StyleRecord;
}

/** One text of the entry, or nothing while it is switched off. */
function TextLabel(
  values: CellValues,
  name: string,
  { color, backgroundColor, width, alignmentFallback, extra }: LabelOptions,
): CellElementSpec | null {
  const value = (suffix: string) => values.value(`${name}_${suffix}`);
  if (!value("switch")) return null;
  const margin = (side: string) => toNumberWithDefaultZero(value(`margin_${side}`));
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
      maxWidth: width - margin("left") - margin("right"),
      ...extra,
    },
    labelText(values, name),
  );
  return { ...label, name };
}

export const TextLabelWithProgressBar = (values: CellValues, name: string, options: LabelOptions) =>
  withProgressBars(values, name, TextLabel(values, name, options));

/** How long the entry runs, in the corner of its image. */
export const RuntimeLabel = (values: CellValues, extra?: StyleRecord): CellElementSpec | null =>
  values.value("runtime_label_enable")
    ? RuntimeBox(values, "runtime_label", { ...fontStyle(values, "runtime_label"), ...extra })
    : null;
