/*
 * Puts an entry's running time in a box at the bottom right of whatever holds it. Colours, margins
 * and padding are read under the caller's prefix, but the number of lines has one fixed key for
 * all prefixes.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";
import { getDurationInMinutes } from "@sunvale/rendering/cells/cellUtils";
import { text, view } from "@sunvale/rendering/cells/specs";
import type { CellValues } from "./cellValues";
import { radius, spacing } from "./placement";

/**
 * Passed as a function because the tree is built before its entry is known.
 */
const runtimeOf = ({ extensions }: FeedEntry) => getDurationInMinutes(extensions?.duration);

/** The entry's running time as a clock shows it, in the corner of its image. */
export function RuntimeBox(values: CellValues, prefix: string, font: StyleRecord) {
  // `spacing` below gets `values` and not this reader, since it adds the prefix itself and would
  // otherwise add it twice.
  const value = (suffix: string) => values.value(`${prefix}_${suffix}`);
  return view(
    {
      position: "absolute",
      bottom: 0,
      right: 0,
      borderRadius: radius(value("corner_radius")),
      marginBottom: value("margin_bottom"),
      marginRight: value("margin_right"),
      ...spacing(values, "padding", prefix),
      backgroundColor: value("background_color"),
    },
    text(
      { color: value("font_color"), ...font },
      {
        data: [{ propName: "label", func: runtimeOf }],
        props: { numberOfLines: values.value("text_label_1_number_of_lines") },
      },
    ),
  );
}
