import { type ReactElement, useCallback } from "react";
import { FlatList, type ScrollView } from "react-native";
import { DRAWN_FIRST, type ScreenListProps } from "./screenListProps";

/** Draws the items near the visible area, and removes those that are far away. */
export function ScreenList<Item>({
  ref,
  data,
  getKey,
  draw,
  footer,
  place,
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
  return (
    <FlatList
      ListFooterComponent={footer}
      data={data}
      initialNumToRender={Math.max(DRAWN_FIRST, place?.items ?? 0)}
      keyExtractor={getKey}
      maxToRenderPerBatch={3}
      ref={attach}
      removeClippedSubviews
      renderItem={renderItem}
      scrollIndicatorInsets={{ right: 1 }}
      windowSize={5}
      {...scrolling}
    />
  );
}
