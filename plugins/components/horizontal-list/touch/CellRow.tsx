import { FlashList } from "@shopify/flash-list";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { platformSelect } from "@sunvale/host/platform";
import { useCallback } from "react";
import type { NativeScrollEvent, NativeSyntheticEvent } from "react-native";
import { type CellRowProps, END_REACHED_THRESHOLD } from "./cellRowProps";
import { Gutter } from "./Gutter";
import { RtlHorizontalScrollView } from "./RtlHorizontalScrollView";

const DECELERATION = { ios: 0, android: 0.985 };

/** Devices count from the left, whatever the reading direction. */
const offsetIn = (
  { nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>,
  isRTL: boolean,
): number => {
  const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
  return isRTL ? contentSize.width - layoutMeasurement.width - contentOffset.x : contentOffset.x;
};

/** On devices the views of cells that have left the screen are used again for those that come. */
export function CellRow<Item>(props: CellRowProps<Item>) {
  const { items, itemWidth, gutter, snapToAlignment, renderItem, initialOffset = 0 } = props;
  const isRTL = useIsRTL();
  const step = itemWidth + gutter;
  const Separator = useCallback(() => <Gutter width={gutter} />, [gutter]);
  const first = Math.floor(initialOffset / step);
  return (
    <FlashList
      {...(snapToAlignment && {
        snapToAlignment,
        snapToInterval: step,
        decelerationRate: platformSelect(DECELERATION),
      })}
      contentContainerStyle={props.contentStyle}
      data={items}
      horizontal
      initialScrollIndex={first}
      initialScrollIndexParams={{ viewOffset: initialOffset - first * step }}
      ItemSeparatorComponent={Separator}
      keyExtractor={props.keyExtractor}
      onEndReached={props.onEndReached}
      onEndReachedThreshold={END_REACHED_THRESHOLD}
      onLoad={props.onLoad}
      onMomentumScrollEnd={(event) => props.onMomentumScrollEnd(offsetIn(event, isRTL))}
      onScroll={(event) => props.onScroll(offsetIn(event, isRTL))}
      renderItem={({ item, index }) => renderItem(item, index)}
      renderScrollComponent={isRTL ? RtlHorizontalScrollView : undefined}
      showsHorizontalScrollIndicator={false}
    />
  );
}
