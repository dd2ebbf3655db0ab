import type { StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";

/** In a page a label is as wide as a line that does not wrap, unless it is told otherwise. */
export const withinMargins = (left: number, right: number): StyleRecord => ({
  maxWidth: `calc(100% - ${left + right}px)`,
});
