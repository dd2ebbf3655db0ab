import type { CellElementSpec, StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import { getKeyForLabel } from "@sunvale/rendering/cells/cellUtils";
import { compact, view } from "@sunvale/rendering/cells/specs";
import type { CellValues } from "./cellValues";
import { ProgressBar } from "./progressBar";

/** The size, font and spacing for this platform; the UI toolkit's defaults apply to what is not set. */
export const fontStyle = ({ platformValue }: CellValues, prefix: string): StyleRecord => ({
  lineHeight: platformValue(`${prefix}_line_height`) || undefined,
  letterSpacing: platformValue(`${prefix}_letter_spacing`) || undefined,
  fontSize: platformValue(`${prefix}_font_size`) || undefined,
  fontFamily: platformValue(`${prefix}_font_family`) || undefined,
});

/** The entry's field that a label shows, and its number of lines. */
export function labelText({ value }: CellValues, name: string) {
  const path = getKeyForLabel(value(`${name}_data_key`), value(`${name}_custom_data_key`));
  const args = path.filter(Boolean);
  return {
    data: args.length > 0 ? [{ propName: "label", func: "path", args }] : [],
    props: {
      numberOfLines: value(`${name}_number_of_lines`),
      transformText: value(`${name}_text_transform`),
    },
  };
}

/** A label with the progress bar above or below it. The bar is shown even when the label is switched off. */
export function withProgressBars(
  values: CellValues,
  name: string,
  label: CellElementSpec | null,
): CellElementSpec | null {
  const elements = compact([
    ProgressBar(values, `above_${name}`),
    label,
    ProgressBar(values, `below_${name}`),
  ]);
  return elements.length > 0 ? { ...view({ flexDirection: "column" }, ...elements), name } : null;
}
