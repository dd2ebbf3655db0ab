/*
 * Times a data adapter turning plain entries into cells. The style's values are read once and the
 * adapter is built from both states' view trees before the clock starts, so the result covers only
 * the adapter calls.
 */
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { readCellValues } from "@sunvale/plugins/cells/cellValues";
import { prepareViewTree } from "@sunvale/plugins/cells/masterCell";
import { getManifest } from "@sunvale/plugins/tv/cells/cell-3/manifest";
import { viewTree } from "@sunvale/plugins/tv/cells/cell-3/viewTree";
import { defaultDataAdapter } from "@sunvale/rendering/cells/inflate";
import { richestCell } from "./fills";

const ENTRIES = 1000;
const STATES = ["default", "focused"] as const;

/** Milliseconds to build the cells of a thousand entries, each with and without the focus. */
export function measureCells(): number {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const values = readCellValues(richestCell(), getManifest());
  const adapt = defaultDataAdapter(
    prepareViewTree(STATES, (state) =>
      viewTree({ state, values, componentStyles: {}, isRTL: false }),
    ),
  );
  const entries = Array.from({ length: ENTRIES }, (_, id) => ({ id, title: `Title ${id}` }));
  const start = performance.now();
  // Two states for each of 1000 entries make 2000 calls, and the returned number is their total,
  // not an average.
  for (const entry of entries) for (const state of STATES) adapt({ entry, state });
  return performance.now() - start;
}
