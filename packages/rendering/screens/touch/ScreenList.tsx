import { type ReactElement, useCallback } from "react";
import { FlatList, type ScrollView } from "react-native";
import { DRAWN_FIRST, type ScreenListProps } from "./screenListProps";

/** Draws what is near the viewer, and takes what is far away off the screen. */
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
  // Views are measured against what scrolls, which the list keeps within itself.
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
