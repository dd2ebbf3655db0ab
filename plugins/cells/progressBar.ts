/*
 * Draws a cell's progress bar at the configured place. Callers ask for a bar at each place where
 * one could be, and get null unless the position they name is the configured one.
 */
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import type { CellElementSpec } from "@sunvale/rendering/cells/cellConfiguration";
import { entryAs, progressBar } from "@sunvale/rendering/cells/specs";
import type { CellValues } from "./cellValues";
import { spacing } from "./placement";

export const ON_TOP_OF_IMAGE = "on_top_of_image";
export const BOTTOM_OF_CELL = "bottom_of_cell";

/** The progress bar, at the one position that the configuration names. */
export function ProgressBar(
  values: Pick<CellValues, "value">,
  currentPosition: string,
): CellElementSpec | null {
  // The prefix is added even to names that already start with it: `progress_bar_color` is read
  // from `progress_bar_progress_bar_color`.
  const value = (name: string) => values.value(`progress_bar_${name}`);
  if (!value("switch") || value("position") !== currentPosition) return null;
  const size = (name: string) => toNumberWithDefaultZero(value(name));
  // On an image, the left and right offsets stretch the bar across the width between them, and the
  // top margin is not used. Elsewhere the bar stays in the flow with all four margins.
  const placement =
    currentPosition === ON_TOP_OF_IMAGE
      ? {
          position: "absolute",
          right: size("margin_right"),
          bottom: size("margin_bottom"),
          left: size("margin_left"),
        }
      : spacing(values, "margin", "progress_bar", toNumberWithDefaultZero);
  // The bar fills its container, so the configured height belongs in `containerStyles`.
  return progressBar(
    {
      height: "100%",
      backgroundColor: value("progress_bar_color"),
      borderRadius: value("progress_bar_corner_radius"),
    },
    {
      data: [entryAs("item")],
      props: {
        hideUnwatched: value("hide_unwatched"),
        containerStyles: {
          backgroundColor: value("total_bar_color"),
          borderRadius: value("total_bar_corner_radius"),
          height: size("height"),
          ...placement,
        },
      },
    },
  );
}
