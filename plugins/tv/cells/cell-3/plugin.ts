/*
 * Pairs the manifest with the view tree for three states, without a combined focused and selected
 * one, and centres the content vertically.
 */
import { createMasterCell } from "../../../cells/masterCell";
import { getManifest } from "./manifest";
import { viewTree } from "./viewTree";

export const cell3Tv = createMasterCell({
  getManifest,
  viewTree,
  states: ["default", "focused", "selected"],
  containerStyle: () => ({
    flex: 1,
    alignItems: "flex-start",
    justifyContent: "center",
    overflow: "visible",
  }),
});
