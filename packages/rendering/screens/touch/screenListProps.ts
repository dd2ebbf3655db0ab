import type { ReactElement } from "react";
import type { ScrollViewProps } from "react-native";

/** What a phone's screen scrolls: its components, one below the other. */
export interface ScreenListProps<Item>
  extends Pick<
    ScrollViewProps,
    | "contentContainerStyle"
    | "onContentSizeChange"
    | "onLayout"
    | "onScroll"
    | "refreshControl"
    | "scrollEventThrottle"
  > {
  data: readonly Item[];
  getKey: (item: Item) => string;
  draw: (item: Item, index: number) => ReactElement;
  footer: ReactElement;
  /** So many items are drawn at once. */
  drawnFirst: number;
}
