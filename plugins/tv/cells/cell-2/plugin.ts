/*
 * Pairs the manifest with the view tree, offers four states, focused_selected among them, and
 * starts the content at the top corner.
 */
import { createMasterCell } from "../../../cells/masterCell";
import { getManifest } from "./manifest";
import { viewTree } from "./viewTree";

export const cell2Tv = createMasterCell({
  getManifest,
  viewTree,
  states: ["default", "focused", "selected", "focused_selected"],
  containerStyle: () => ({
    flex: 1,
    alignItems: "flex-start",
    justifyContent: "flex-start",
    overflow: "visible",
  }),
});
