import type { ReactElement } from "react";
import type { ViewStyle } from "react-native";

/** A row of equally wide cells that scrolls by touch. Distances are measured from the side where reading starts. */
export interface CellRowProps<Item> {
  items: readonly Item[];
  keyExtractor: (item: Item, index: number) => string;
  /** Draws one cell; cells are drawn again when it changes. */
  renderItem: (item: Item, index: number) => ReactElement;
  itemWidth: number;
  /** The least height of a cell. All cells are as high as the highest one. */
  minItemHeight?: number;
  gutter: number;
  /** The space and the colour around the cells. */
  contentStyle: ViewStyle & { paddingLeft: number; paddingRight: number };
  /** The side of a cell that the row aligns to its own when it stops; without it the row stops anywhere. */
  snapToAlignment?: "start" | "center" | "end";
  /** How much of the row is expected to be visible. */
  viewWidth: number;
  initialOffset?: number;
  /** Called once the first cells are drawn, with the time that it took. */
  onLoad: (info: { elapsedTimeInMs: number }) => void;
  /** Called when less than a fifth of the visible width is left to scroll. */
  onEndReached?: () => void;
  onScroll: (offset: number) => void;
  onMomentumScrollEnd: (offset: number) => void;
}

export const END_REACHED_THRESHOLD = 0.2;
