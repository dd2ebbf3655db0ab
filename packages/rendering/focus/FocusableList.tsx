import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { dequal } from "dequal";
import {
  type ReactNode,
  type Ref,
  useContext,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { View } from "react-native";
import {
  FocusableItem,
  type FocusableItemOptions,
  type FocusableListItemProps,
} from "./FocusableItem";
import { ListFocus, type ListFocusOptions } from "./listFocus";
import { useSequentialLoader } from "./loadGate";
import { FocusScopeContext } from "./Touchable";
import type { ScrollTarget } from "./track/scrollTarget";
import { Track, type TrackHandle, type TrackOptions } from "./track/Track";

export type { FocusableListItemProps };

export interface FocusableListHandle extends Pick<TrackHandle, "scrollToIndex" | "scrollToOffset"> {
  readonly data: readonly unknown[];
  scrollToItem(target: Omit<ScrollTarget, "index"> & { item: unknown }): void;
}

/** The next page is requested only while the end of the list is further away than this. */
const PAGING_DISTANCE = 1000;

export interface FocusableListProps<Item>
  extends ListFocusOptions<Item>,
    Omit<TrackOptions<Item>, "onEndReached" | "data"> {
  ref?: Ref<FocusableListHandle>;
  id: string;
  data?: readonly Item[];
  renderItem: (props: FocusableListItemProps<Item>) => ReactNode;
  /** The id of an item's focusable; made of the list's and the item's ids unless given. */
  getItemId?: (item: Item, index: number) => string;
  /** When this becomes true, the list takes the focus for one of its items. */
  focused?: boolean;
  loadNextData?: () => void;
  /** Shows the items one after the other, each once those before it have loaded. */
  useSequentialLoading?: boolean;
  onAllComponentsLoaded?: () => void;
  focusableItemProps?: FocusableItemOptions;
  /** Plain data that items are drawn with; they are drawn again when it changes. */
  extraChildrenData?: unknown;
  extraData?: unknown;
  /** Properties that are not passed on to the track. */
  omitPropsPropagation?: readonly (keyof TrackOptions<Item>)[];
}

const NO_DATA: readonly never[] = [];

/** Returns the same object as long as its content is equal. */
function useStable<Value>(value: Value): Value {
  const stable = useRef(value);
  if (stable.current !== value && !dequal(stable.current, value)) stable.current = value;
  return stable.current;
}

/** A row, a column or a grid of items for the remote. It never scrolls by itself. */
export function FocusableList<Item>(props: FocusableListProps<Item>) {
  const { id, data = NO_DATA, getItemId, renderItem, focused = false, loadNextData } = props;
  const { focusableItemProps, useSequentialLoading = false, omitPropsPropagation } = props;
  const isRTL = useIsRTL();
  const scope = useContext(FocusScopeContext);
  const track = useRef<TrackHandle>(null);
  const [list] = useState(() => new ListFocus<Item>(scope, props, track));
  list.options = props;
  const [leftAt, setLeftAt] = useState(() => list.findLeftPlace());
  // New data may move the item to which the viewer has returned. The track then starts anew with it.
  const movedTo = leftAt && list.findLeftPlace();
  if (movedTo && movedTo.index !== leftAt.index) setLeftAt(movedTo);
  const gate = useSequentialLoader(useSequentialLoading, data.length, {
    start: leftAt?.index,
    onAllLoaded: props.onAllComponentsLoaded,
  });

  useLayoutEffect(() => list.offerEntrance(), [list]);
  useLayoutEffect(() => list.settle(focused));
  useImperativeHandle(
    props.ref,
    () => ({
      get data(): readonly unknown[] {
        return list.options.data ?? [];
      },
      scrollToItem({ item, ...target }) {
        const index = this.data.indexOf(item);
        if (index >= 0) track.current?.scrollToIndex({ ...target, index });
      },
      scrollToIndex: (target) => track.current?.scrollToIndex(target),
      scrollToOffset: (target) => track.current?.scrollToOffset(target),
    }),
    [list],
  );

  const drawRoom = ({ index }: { index: number }) => {
    const { itemLength: width, gap = 0 } = props;
    return width === undefined ? null : <View style={{ width, marginLeft: index > 0 ? gap : 0 }} />;
  };
  const extraChildrenData = useStable(props.extraChildrenData);
  const extraData = useStable(props.extraData);
  const trackProps = { ...props, data };
  for (const name of omitPropsPropagation ?? []) Reflect.deleteProperty(trackProps, name);
  return (
    <FocusScopeContext value={list}>
      <Track
        {...trackProps}
        drawItem={(item, index) => (
          <FocusableItem
            count={data.length}
            drawRoom={drawRoom}
            extraChildrenData={extraChildrenData}
            extraData={extraData}
            focusableItemProps={focusableItemProps}
            gate={gate}
            id={getItemId?.(item, index) ?? `${id}--${memberOf(item, "id")}`}
            index={index}
            isRTL={isRTL}
            item={item}
            list={list}
            renderItem={renderItem}
            useSequentialLoading={useSequentialLoading}
          />
        )}
        isRTL={isRTL}
        key={leftAt?.index}
        leftAt={leftAt}
        onDrawn={list.takeAwaited}
        onEndReached={
          loadNextData &&
          (({ distanceFromEnd }) => {
            if (distanceFromEnd > PAGING_DISTANCE) loadNextData();
          })
        }
        ref={track}
      />
    </FocusScopeContext>
  );
}
