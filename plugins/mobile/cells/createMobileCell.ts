import { WITHOUT_LAYER } from "@sunvale/rendering/cells/layers";
import type { CellState } from "@sunvale/rendering/model";
import type { ViewStyle } from "react-native";
import type { CellManifest } from "../../cells/cellValues";
import { type CellViewTree, createMasterCell } from "../../cells/masterCell";

interface MobileCellOptions {
  getManifest: () => CellManifest;
  viewTree: CellViewTree;
  /** The states in which the cell is drawn differently. */
  states?: CellState[];
  containerStyle?: ViewStyle;
}

/** A cell for phones and tablets, drawn as focused while it is touched. */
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
