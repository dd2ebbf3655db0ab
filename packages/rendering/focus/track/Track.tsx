import { memberOf } from "@sunvale/foundation/values/memberOf";
import { toFiniteNumberWithDefault } from "@sunvale/foundation/values/numbers";
import {
  type ComponentType,
  Fragment,
  type ReactNode,
  type Ref,
  useContext,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useState,
} from "react";
import {
  type FlexStyle,
  type LayoutChangeEvent,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from "react-native";
import type { TrackPlace } from "../../model";
import { SlidingView } from "./SlidingView";
import type { ScrollTarget } from "./scrollTarget";
import type { SlidingViewProps } from "./sliding";
import { TrackContext, TrackMover, type TrackShape } from "./trackMover";
import { useDrawnLines } from "./useDrawnLines";

export interface TrackHandle {
  /** Offsets are counted from the side where reading starts. */
  scrollToOffset(target: { offset: number; animated?: boolean }): void;
  scrollToIndex(target: ScrollTarget): void;
  /** Reports the focused item; the items around it stay on the page. */
  activate(index: number): void;
  getPlace(): TrackPlace;
}

export interface TrackOptions<Item>
  extends Pick<
    TrackShape,
    "onEndReached" | "onEndReachedThreshold" | "onScrollToIndexFailed" | "itemLength"
  > {
  data: readonly Item[];
  /** By default, an item's key is its id, or its index if it has none. */
  keyExtractor?: (item: Item, index: number) => string;
  horizontal?: boolean;
  numColumns?: number;
  /** The space before each item except the first. Some televisions do not support gaps in styles. */
  gap?: number;
  initialNumToRender?: number | string;
  /**
   * The part of the track that stays on the page, in multiples of its visible length. Without it, all of the track
   * does.
   */
  windowSize?: number;
  /** The item that the track starts with. */
  initialScrollIndex?: number;
  initialOffset?: number;
  /** The view that holds the items and moves them. */
  Content?: ComponentType<SlidingViewProps>;
  onLayout?: (event: LayoutChangeEvent) => void;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  columnWrapperStyle?: { justifyContent?: FlexStyle["justifyContent"] };
  ItemSeparatorComponent?: ComponentType;
  ListHeaderComponent?: ComponentType;
  ListFooterComponent?: ComponentType;
}

interface TrackProps<Item> extends TrackOptions<Item> {
  ref: Ref<TrackHandle>;
  isRTL: boolean;
  drawItem: (item: Item, index: number) => ReactNode;
  /** The item to which the viewer returns, and the track's place when they left. */
  leftAt?: { index: number; place: TrackPlace | undefined };
  /** Called after each drawing, once the track can scroll to what it has drawn. */
  onDrawn?: () => void;
}

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1 },
  row: { flexDirection: "row" },
  rowFrame: { flexDirection: "row", maxWidth: "100%" },
});

const keyOf = (item: unknown, index: number) => String(memberOf(item, "id") ?? index);

/** Items in a row, a column or a grid, moved as a whole. */
export function Track<Item>(props: TrackProps<Item>) {
  const { data, horizontal = false, gap = 0, isRTL, windowSize, leftAt } = props;
  const { initialScrollIndex = 0, Content = SlidingView } = props;
  const columns = horizontal ? 1 : Math.max(1, props.numColumns ?? 1);
  const count = Math.ceil(data.length / columns);

  const outer = useContext(TrackContext);
  const shape = { ...props, horizontal, gap, isRTL, columns };
  const startLine = Math.floor(Math.max(0, leftAt?.index ?? initialScrollIndex) / columns);
  const [mover] = useState(() => new TrackMover(shape, outer, leftAt?.place, startLine));
  mover.shape = shape;
  const initial = toFiniteNumberWithDefault(Number.POSITIVE_INFINITY, props.initialNumToRender);
  // A screen's components place their rows by the height of all rows above, so those have to be drawn as well.
  const startsInside = leftAt ? props.itemLength !== undefined || !outer : windowSize !== undefined;
  const drawn = useDrawnLines(mover, {
    count,
    initial: leftAt && !startsInside ? startLine + initial : initial,
    start: startsInside ? startLine : 0,
    windowSize,
  });

  useImperativeHandle(
    props.ref,
    () => ({
      scrollToOffset: mover.scrollToOffset,
      scrollToIndex: mover.scrollToIndex,
      activate(index) {
        const line = Math.floor(index / mover.shape.columns);
        mover.holdLine(line);
        drawn.activate(line);
      },
      getPlace: mover.getPlace,
    }),
    [mover, drawn.activate],
  );
  useLayoutEffect(() => {
    mover.forgetLengths();
    props.onDrawn?.();
  });
  const [start] = useState({ offset: props.initialOffset, index: initialScrollIndex });
  useLayoutEffect(() => {
    if (mover.comeBack()) return;
    if (start.offset) mover.scrollToOffset({ offset: start.offset, animated: false });
    else if (start.index > 0) mover.scrollToIndex({ index: start.index, animated: false });
  }, [mover, start]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the end has moved with the last item
  useEffect(() => mover.tellEnd(), [count]);

  const room = (first: number, end: number) => {
    if (first >= end) return null;
    const length = mover.roomOf(first, end);
    const before = first > 0 ? gap : 0;
    return (
      <View
        style={
          horizontal ? { width: length, marginLeft: before } : { height: length, marginTop: before }
        }
      />
    );
  };
  return (
    <TrackContext value={mover}>
      <View
        onLayout={props.onLayout}
        ref={mover.setFrame}
        style={[styles.frame, horizontal && styles.rowFrame, props.style]}
      >
        <Content
          horizontal={horizontal}
          isRTL={isRTL}
          onResize={horizontal ? undefined : mover.keepPlace}
          ref={mover.setSliding}
          style={[horizontal && styles.row, props.contentContainerStyle]}
        >
          {props.ListHeaderComponent && <props.ListHeaderComponent />}
          {room(0, drawn.first)}
          {drawLines(props, mover, columns, drawn)}
          {room(drawn.last + 1, count)}
          {props.ListFooterComponent && <props.ListFooterComponent />}
        </Content>
      </View>
    </TrackContext>
  );
}

function drawLines<Item>(
  props: TrackProps<Item>,
  mover: TrackMover,
  columns: number,
  { first, last }: { first: number; last: number },
): ReactNode[] {
  const { data, horizontal, itemLength, keyExtractor = keyOf, drawItem } = props;
  const { columnWrapperStyle, ItemSeparatorComponent: Separator } = props;
  const lines: ReactNode[] = [];
  for (let line = first; line <= last; line += 1) {
    const start = line * columns;
    const items = data
      .slice(start, start + columns)
      .map((item, place) => (
        <Fragment key={keyExtractor(item, start + place)}>{drawItem(item, start + place)}</Fragment>
      ));
    if (itemLength !== undefined) {
      lines.push(...items);
      continue;
    }
    const isRow = horizontal || columns > 1;
    lines.push(
      <View
        key={columns === 1 ? items[0]?.key : line}
        ref={mover.lineRef(line)}
        style={isRow && [styles.row, columnWrapperStyle]}
      >
        {items}
        {Separator && start + columns < data.length && <Separator />}
      </View>,
    );
  }
  return lines;
}
