import type { CellElementSpec, StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import { getKeyForLabel } from "@sunvale/rendering/cells/cellUtils";
import { compact, view } from "@sunvale/rendering/cells/specs";
import type { CellValues } from "./cellValues";
import { ProgressBar } from "./progressBar";

/** The platform's own size, font and spacing; what is not set is left to the toolkit. */
export const fontStyle = ({ platformValue }: CellValues, prefix: string): StyleRecord => ({
  lineHeight: platformValue(`${prefix}_line_height`) || undefined,
  letterSpacing: platformValue(`${prefix}_letter_spacing`) || undefined,
  fontSize: platformValue(`${prefix}_font_size`) || undefined,
  fontFamily: platformValue(`${prefix}_font_family`) || undefined,
});

/** What a label says of the entry, and in how many lines. */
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

/** A label between the progress bars that may stand above and below it, also while it is switched off itself. */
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
