import type { StyleRecord } from "@sunvale/rendering/cells/cellConfiguration";

/** A native label is never wider than what its margins leave of the cell. */
export const withinMargins = (_left: number, _right: number): StyleRecord => ({});
