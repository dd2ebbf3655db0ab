/*
 * Joins the manifest and the view tree into one cell with three states; its content starts at the
 * top on tvOS and is centred elsewhere.
 */
import { isTvOSPlatform } from "@sunvale/host/platform";
import { createMasterCell } from "../../../cells/masterCell";
import { getManifest } from "./manifest";
import { viewTree } from "./viewTree";

export const cell1Tv = createMasterCell({
  getManifest,
  viewTree,
  states: ["default", "focused", "selected"],
  containerStyle: () => ({
    flex: 1,
    alignItems: "flex-start",
    justifyContent: isTvOSPlatform() ? "flex-start" : "center",
    overflow: "visible",
  }),
});
