import type { ReactElement, RefObject } from "react";
import type { ScrollView, ScrollViewProps } from "react-native";
import type { KeptPlace } from "./keptPlaces";

/** What a phone's screen scrolls: its components, one below the other. */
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
  /** Where the list was left. */
  place: KeptPlace | undefined;
}

/** So many items are drawn at once on a screen that opens. */
export const DRAWN_FIRST = 3;
