/*
 * Draws one entry in a cell of fixed width and reports the cell's height once it is laid out.
 * CellFocus supplies the focus, which the renderer receives as a state of "focused" or "default".
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { CellFocus } from "@sunvale/rendering/focus/CellFocus";
import type { CellRenderer, FocusNeighbours } from "@sunvale/rendering/model";
import { memo } from "react";
import { View } from "react-native";

interface RowCellProps {
  CellRenderer: CellRenderer;
  item: FeedEntry;
  index: number;
  width: number;
  marginLeft: number;
  marginBottom: number;
  focused: boolean;
  parentFocus: FocusNeighbours;
  /**
   * The index is the entry's, not its row's, and the height is without marginBottom.
   */
  onHeight: (index: number, height: number) => void;
}

/** One entry in a row of a component. */
export const RowCell = memo(function RowCell({
  CellRenderer: Cell,
  item,
  index,
  width,
  marginLeft,
  marginBottom,
  focused,
  parentFocus,
  onHeight,
}: RowCellProps) {
  // The cell may grow through flex, but maxWidth stops it at its width, so a short row does not
  // stretch its cells.
  return (
    <View
      onLayout={({ nativeEvent }) => onHeight(index, nativeEvent.layout.height)}
      style={{ flex: 1, width, maxWidth: width, marginLeft, marginBottom }}
    >
      <CellFocus focused={focused} parentFocus={parentFocus}>
        {(isFocused) => (
          <Cell item={item} parentFocus={parentFocus} state={isFocused ? "focused" : "default"} />
        )}
      </CellFocus>
    </View>
  );
});
