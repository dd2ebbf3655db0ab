import type { ConfigurationValues } from "@sunvale/config/formats";
import type {
  CellConfiguration,
  CellElementSpec,
} from "@sunvale/rendering/cells/cellConfiguration";
import { masterCellBuilder } from "@sunvale/rendering/cells/masterCellBuilder";
import type { CellState, MasterCell } from "@sunvale/rendering/model";
import type { ViewStyle } from "react-native";
import { type CellManifest, type CellValues, readCellValues } from "./cellValues";

export interface CellTreeOptions {
  state: CellState;
  values: CellValues;
  componentStyles: ConfigurationValues;
  isRTL: boolean;
}

/** A cell is one element, or several below each other. */
export type CellViewTree = (options: CellTreeOptions) => CellElementSpec | CellElementSpec[];

/** The same tree for entries of every type, once per state. */
export const prepareViewTree = (
  states: readonly CellState[],
  draw: (state: CellState) => CellElementSpec | CellElementSpec[],
): CellConfiguration => ({
  content_types: {
    default: { states: Object.fromEntries(states.map((state) => [state, [draw(state)].flat()])) },
  },
});

/** A cell-builder plugin: its trees are built once per renderer, and its values read once for all of them. */
export const createMasterCell =
  ({
    getManifest,
    viewTree,
    states,
    containerStyle,
  }: {
    getManifest: () => CellManifest;
    viewTree: CellViewTree;
    states: readonly CellState[];
    containerStyle: () => ViewStyle;
  }): MasterCell =>
  ({ component, cellStyles, isRTL }) => {
    const values = readCellValues({ component, cellStyles }, getManifest());
    const componentStyles = component.styles ?? {};
    return masterCellBuilder({
      containerStyle: containerStyle(),
      cellConfiguration: prepareViewTree(states, (state) =>
        viewTree({ state, values, componentStyles, isRTL }),
      ),
    });
  };
