import { WITHOUT_LAYER } from "@sunvale/rendering/cells/layers";
import type { CellState } from "@sunvale/rendering/model";
import type { ViewStyle } from "react-native";
import type { CellManifest } from "../../cells/cellValues";
import { type CellViewTree, createMasterCell } from "../../cells/masterCell";

interface MobileCellOptions {
  getManifest: () => CellManifest;
  viewTree: CellViewTree;
  /** Those in which the cell looks different. */
  states?: CellState[];
  containerStyle?: ViewStyle;
}

/** A cell of phones and tablets; a finger on it is its focus. */
export const createMobileCell = ({
  states = ["default", "focused"],
  containerStyle,
  ...cell
}: MobileCellOptions) =>
  createMasterCell({
    ...cell,
    states,
    containerStyle: () => ({
      alignItems: "flex-start",
      justifyContent: "center",
      overflow: "visible",
      ...WITHOUT_LAYER,
      ...containerStyle,
    }),
  });
