import { type ReactElement, useCallback } from "react";
import { FlatList } from "react-native";
import type { ScreenListProps } from "./screenListProps";

/** Draws what is near the viewer, and takes what is far away off the screen. */
export function ScreenList<Item>({
  data,
  getKey,
  draw,
  footer,
  drawnFirst,
  ...scrolling
}: ScreenListProps<Item>): ReactElement {
  const renderItem = useCallback(
    ({ item, index }: { item: Item; index: number }) => draw(item, index),
    [draw],
  );
  return (
    <FlatList
      ListFooterComponent={footer}
      data={data}
      initialNumToRender={drawnFirst}
      keyExtractor={getKey}
      maxToRenderPerBatch={3}
      removeClippedSubviews
      renderItem={renderItem}
      scrollIndicatorInsets={{ right: 1 }}
      windowSize={5}
      {...scrolling}
    />
  );
}
