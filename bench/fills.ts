import { configurationFiles } from "@sunvale/config/service/service";
import { cellStyleId } from "@sunvale/config/service/tv/cellStyles";
import { installHost } from "@sunvale/host/current";
import { createMemoryHost } from "@sunvale/host/memory";
import { readCellValues } from "@sunvale/plugins/cells/cellValues";
import { getManifest } from "@sunvale/plugins/tv/cells/cell-3/manifest";

const FILLS = 2000;

/** A rail with the cell style that has the most fields, including three labels and a picture. */
export function richestCell() {
  const { cellStyles } = configurationFiles("");
  const styles = { cell_plugin_configuration_id: cellStyleId("hero") };
  return { component: { id: "rail", component_type: "horizontal_list_qb", styles }, cellStyles };
}

/** How many times per second a cell style's values can be merged with its defaults. */
export function measureFills(): number {
  installHost(createMemoryHost({ os: "android", isTV: true }));
  const cell = richestCell();
  const fill = () => readCellValues(cell, getManifest());
  fill();
  const start = performance.now();
  for (let filled = 0; filled < FILLS; filled++) fill();
  return (FILLS * 1000) / (performance.now() - start);
}
