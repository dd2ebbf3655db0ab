import { FlashList, type FlashListRef } from "@shopify/flash-list";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { platformSelect } from "@sunvale/host/platform";
import { useCallback, useRef, useState } from "react";
import {
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  View,
} from "react-native";
import { type CellRowProps, END_REACHED_THRESHOLD } from "./cellRowProps";
import { Gutter } from "./Gutter";
import { initialScroll } from "./initialScroll";
import { RtlHorizontalScrollView } from "./RtlHorizontalScrollView";

const DECELERATION = { ios: 0, android: 0.985 };

/** Devices measure scroll offsets from the left, whatever the reading direction. */
const offsetIn = (
  { nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>,
  isRTL: boolean,
): number => {
  const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
  return isRTL ? contentSize.width - layoutMeasurement.width - contentOffset.x : contentOffset.x;
};

/**
 * When a device is turned, Android keeps a row's distance from the left. A row that is read from the right then scrolls
 * back to its distance from where reading starts. It does so, too, when it gets its length only after the list has
 * scrolled to the first offset.
 */
function useSteadyStart<Item>(isRTL: boolean, initialOffset: number) {
  const list = useRef<FlashListRef<Item>>(null);
  const row = useRef({ offset: initialOffset, width: 0, length: 0, isTouched: false });
  const scrollTo = (offset: number) => {
    const x = row.current.length - row.current.width - offset;
    list.current?.getNativeScrollRef()?.scrollTo({ x, animated: false });
  };
  return {
    list,
    noteOffset(event: NativeSyntheticEvent<NativeScrollEvent>) {
      // A row that has just become wider may have been pushed from its place.
      const { width } = event.nativeEvent.layoutMeasurement;
      if (Math.abs(width - row.current.width) < 1) row.current.offset = offsetIn(event, isRTL);
    },
    onContentSizeChange(length: number) {
      row.current.length = length;
      if (isRTL && initialOffset > 0 && !row.current.isTouched) scrollTo(initialOffset);
    },
    onScrollBeginDrag() {
      row.current.isTouched = true;
    },
    onLayout({ nativeEvent }: LayoutChangeEvent) {
      const { offset, width: before } = row.current;
      const { width } = nativeEvent.layout;
      row.current.width = width;
      if (isRTL && before > 0 && width !== before) scrollTo(offset);
    },
  };
}

/** On devices the list reuses the views of cells that have left the screen. */
export function CellRow<Item>(props: CellRowProps<Item>) {
  const { items, itemWidth, minItemHeight, gutter, contentStyle, snapToAlignment } = props;
  const isRTL = useIsRTL();
  const step = Math.max(1, itemWidth + gutter);
  const { paddingLeft } = contentStyle;
  // The last cell has a gutter too: the list takes the cells that it has not drawn yet to be as wide as the others.
  const paddingRight = Math.max(0, contentStyle.paddingRight - gutter);
  const [start] = useState(() =>
    initialScroll({
      initialOffset: props.initialOffset ?? 0,
      // The list leaves out the paddings when it counts the offset, both of them if the row is read from the right.
      padding: isRTL ? paddingLeft + paddingRight : paddingLeft,
      step,
      count: items.length,
    }),
  );
  const { list, noteOffset, ...sizes } = useSteadyStart<Item>(isRTL, props.initialOffset ?? 0);
  const Separator = useCallback(() => <Gutter width={gutter} />, [gutter]);
  const slot = { width: itemWidth, minHeight: minItemHeight };
  return (
    <FlashList
      {...start}
      {...sizes}
      {...(snapToAlignment && {
        snapToAlignment,
        snapToInterval: step,
        decelerationRate: platformSelect(DECELERATION),
      })}
      contentContainerStyle={{ ...contentStyle, paddingRight }}
      data={items}
      horizontal
      ItemSeparatorComponent={Separator}
      // In search, the first tap on a cell opens it, and does not only close the keyboard.
      keyboardShouldPersistTaps="handled"
      keyExtractor={props.keyExtractor}
      onEndReached={props.onEndReached}
      onEndReachedThreshold={END_REACHED_THRESHOLD}
      onLoad={props.onLoad}
      onMomentumScrollEnd={(event) => props.onMomentumScrollEnd(offsetIn(event, isRTL))}
      onScroll={(event) => {
        noteOffset(event);
        props.onScroll(offsetIn(event, isRTL));
      }}
      ref={list}
      renderItem={({ item, index }) => (
        <>
          <View style={slot}>{props.renderItem(item, index)}</View>
          {index === items.length - 1 && <Separator />}
        </>
      )}
      renderScrollComponent={isRTL ? RtlHorizontalScrollView : undefined}
      showsHorizontalScrollIndicator={false}
    />
  );
}
