/*
 * Builds a row cell that is drawn differently in four states, two of them selected.
 */
import { createMobileCell } from "../createMobileCell";
import { getManifest } from "./manifest";
import { viewTree } from "./viewTree";

export const cell2Mobile = createMobileCell({
  getManifest,
  viewTree,
  states: ["default", "focused", "selected", "focused_selected"],
  containerStyle: { flex: 1 },
});
