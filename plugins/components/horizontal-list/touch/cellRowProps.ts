import type { ReactElement } from "react";
import type { ViewStyle } from "react-native";

/** A row of equally wide cells that follows the thumb. Distances count from the side where reading starts. */
export interface CellRowProps<Item> {
  items: readonly Item[];
  keyExtractor: (item: Item, index: number) => string;
  /** Draws one cell; cells are drawn again when it changes. */
  renderItem: (item: Item, index: number) => ReactElement;
  itemWidth: number;
  /** Cells are as high as the row, which is as high as the highest of them, and at least so high. */
  minItemHeight?: number;
  gutter: number;
  /** The space and the colour around the cells. */
  contentStyle: ViewStyle & { paddingLeft: number; paddingRight: number };
  /** Which side of a cell comes to rest at that side of the row; without it the row stops anywhere. */
  snapToAlignment?: "start" | "center" | "end";
  /** How much of the row is expected to be visible. */
  viewWidth: number;
  initialOffset?: number;
  /** The first cells have been drawn, and that took so long. */
  onLoad: (info: { elapsedTimeInMs: number }) => void;
  /** Less than a fifth of what is visible is left. */
  onEndReached?: () => void;
  onScroll: (offset: number) => void;
  /** The row has come to rest. */
  onMomentumScrollEnd: (offset: number) => void;
}

export const END_REACHED_THRESHOLD = 0.2;
