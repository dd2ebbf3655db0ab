import { type ReactElement, useCallback, useState } from "react";
import { FlatList, type ScrollView } from "react-native";
import { DRAWN_FIRST, type ScreenListProps } from "./screenListProps";

/** What the viewer sees stays in place when an item above changes its height. At the very top, new items are shown. */
const STEADY = { minIndexForVisible: 0, autoscrollToTopThreshold: 0 };

/** No item has this index, so nothing stays in place. If the list got its first value later, devices would create all views anew. */
const LOOSE = { minIndexForVisible: 1_000_000 };

/** Draws the items near the visible area, and removes those that are far away. */
export function ScreenList<Item>({
  ref,
  data,
  getKey,
  draw,
  footer,
  place,
  onScroll,
  ...scrolling
}: ScreenListProps<Item>): ReactElement {
  const renderItem = useCallback(
    ({ item, index }: { item: Item; index: number }) => draw(item, index),
    [draw],
  );
  // Views measure their position against the scrolling view inside the list.
  const attach = useCallback(
    (list: FlatList<Item> | null) => {
      if (ref) ref.current = (list?.getNativeScrollRef() ?? null) as ScrollView | null;
    },
    [ref],
  );
  // While a screen opens, the spinner below the first items would be what stays in place.
  const [hasScrolled, setHasScrolled] = useState(Boolean(place?.offset));
  return (
    <FlatList
      ListFooterComponent={footer}
      data={data}
      initialNumToRender={Math.max(DRAWN_FIRST, place?.items ?? 0)}
      keyExtractor={getKey}
      maintainVisibleContentPosition={hasScrolled ? STEADY : LOOSE}
      maxToRenderPerBatch={3}
      onScroll={(event) => {
        const { contentOffset, contentSize, layoutMeasurement } = event.nativeEvent;
        // On Apple's devices, a thumb also moves a list that has nothing to scroll yet.
        const canScroll = contentSize.height > layoutMeasurement.height + 1;
        if (canScroll && contentOffset.y > 0) setHasScrolled(true);
        onScroll?.(event);
      }}
      ref={attach}
      removeClippedSubviews
      renderItem={renderItem}
      scrollIndicatorInsets={{ right: 1 }}
      windowSize={5}
      {...scrolling}
    />
  );
}
