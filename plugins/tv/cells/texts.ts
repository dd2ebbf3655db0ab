import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { isWeb } from "@sunvale/host/platform";
import type { CellElementSpec, StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import { text } from "@sunvale/rendering/cells/specs";
import type { CellValues } from "../../cells/cellValues";
import { fontStyle, labelText, withProgressBars } from "../../cells/labels";
import { mapSelfAlignment, radius, spacing } from "../../cells/placement";
import { RuntimeBox } from "../../cells/runtime";

/** Makes letters thinner on televisions that run the app in a browser. */
export const withAntialiasing = (): StyleRecord =>
  isWeb() ? { WebkitFontSmoothing: "antialiased", MozOsxFontSmoothing: "grayscale" } : {};

export const getTextTransform = (transform: unknown): unknown => {
  const name = typeof transform === "string" ? transform.toLowerCase() : "";
  return name === "" || name === "default" ? "none" : transform;
};

interface LabelOptions {
  color: unknown;
  backgroundColor: unknown;
  /** The width available to the label and its margins. */
  width: number;
  /** The alignment of texts without a setting, which differs between cells. */
  alignmentFallback?: "center" | "flex-start";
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

/** The entry's duration, in the corner of its image. */
export const RuntimeLabel = (values: CellValues, extra?: StyleRecord): CellElementSpec | null =>
  values.value("runtime_label_enable")
    ? RuntimeBox(values, "runtime_label", { ...fontStyle(values, "runtime_label"), ...extra })
    : null;
