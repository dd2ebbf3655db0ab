import type { ReactElement, RefObject } from "react";
import type { ScrollView, ScrollViewProps } from "react-native";
import type { KeptPlace } from "./keptPlaces";

/** A phone's screen scrolls its components, one below the other. */
export interface ScreenListProps<Item>
  extends Pick<
    ScrollViewProps,
    | "contentContainerStyle"
    | "contentOffset"
    | "onContentSizeChange"
    | "onLayout"
    | "onScroll"
    | "refreshControl"
    | "scrollEventThrottle"
  > {
  ref?: RefObject<ScrollView | null>;
  data: readonly Item[];
  getKey: (item: Item) => string;
  draw: (item: Item, index: number) => ReactElement;
  footer: ReactElement;
  /** The scroll position that the viewer left. */
  place: KeptPlace | undefined;
}

/** The number of items that are drawn at once when a screen opens. */
export const DRAWN_FIRST = 3;
