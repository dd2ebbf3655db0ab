import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import {
  type ComponentType,
  memo,
  type ReactNode,
  type Ref,
  useCallback,
  useContext,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  useSyncExternalStore,
} from "react";
import { type FlexStyle, type StyleProp, View, type ViewStyle } from "react-native";
import type { FocusNeighbours, FocusScope } from "../model";
import { DirectedFocusable } from "./Focusable";
import { type ItemInfo, ListFocus, type ListFocusOptions } from "./listFocus";
import { type LoadGate, useSequentialLoader } from "./loadGate";
import { FocusScopeContext } from "./Touchable";
import { SlidingView, type SlidingHandle } from "./track/SlidingView";

export interface FocusableListHandle {
  scrollToOffset(target: { offset: number; animated?: boolean }): void;
  scrollToIndex(target: {
    index: number;
    viewOffset?: number;
    viewPosition?: number;
    animated?: boolean;
  }): void;
}

export interface FocusableListItemProps<Item> extends ItemInfo<Item> {
  focused: boolean;
  parentFocus: FocusNeighbours;
  isReadyToRender: () => boolean;
  onLoadFinished: () => void;
  onLoadFailed: (failure: { error: unknown; index: number }) => void;
  setIsFocusable: (isFocusable: boolean) => void;
}

export interface FocusableListProps<Item> extends ListFocusOptions<Item> {
  ref?: Ref<FocusableListHandle>;
  id: string;
  data: readonly Item[];
  keyExtractor: (item: Item, index: number) => string;
  renderItem: (props: FocusableListItemProps<Item>) => ReactNode;
  focused?: boolean;
  useSequentialLoading?: boolean;
  onAllComponentsLoaded?: () => void;
  extraChildrenData?: unknown;
  extraData?: unknown;
  ItemSeparatorComponent?: ComponentType;
  contentContainerStyle?: StyleProp<ViewStyle>;
  columnWrapperStyle?: { justifyContent?: FlexStyle["justifyContent"] };
  style?: StyleProp<ViewStyle>;
  initialOffset?: number;
  initialNumToRender?: number;
  onLayout?: () => void;
  onScrollToIndexFailed?: () => void;
}

interface PlaceProps<Item> {
  list: ListFocus<Item>;
  gate: LoadGate;
  id: string;
  index: number;
  item: Item;
  isRTL: boolean;
  renderItem: FocusableListProps<Item>["renderItem"];
  version: unknown;
}

const Place = memo(function Place<Item>({
  list,
  gate,
  id,
  index,
  item,
  isRTL,
  renderItem,
}: PlaceProps<Item>) {
  const state = useSyncExternalStore(gate.subscribe, () => gate.stateOf(index));
  const [isFocusable, setFocusable] = useState(() => list.isFocusable(index));
  const [own] = useState(() => ({
    onLoadFinished: () => gate.finish(index),
    onLoadFailed: () => gate.finish(index),
    setIsFocusable(value: boolean) {
      list.setIsFocusable(index, value);
      setFocusable(value);
    },
  }));
  // Another function once the item may draw: whoever holds it is drawn again.
  const isReadyToRender = useCallback(() => state !== "waiting", [state]);
  return (
    <DirectedFocusable
      {...list.placeOf(index)}
      blockFocus={state !== "loaded"}
      disableFocus={!isFocusable}
      id={id}
      isRTL={isRTL}
    >
      {(focused, parentFocus) => renderItem({ ...own, isReadyToRender, item, index, focused, parentFocus })}
    </DirectedFocusable>
  );
}) as <Item>(props: PlaceProps<Item>) => ReactNode;

const findEntranceOwner = (scope: FocusScope | null): FocusScope | null => {
  for (let each = scope; each; each = each.parent) if (each.addEntrance) return each;
  return null;
};

const offsetIn = (element: unknown, name: "offsetTop" | "offsetLeft" | "offsetHeight" | "offsetWidth") =>
  Number(Reflect.get(Object(element), name) ?? 0);

export function FocusableList<Item>(props: FocusableListProps<Item>) {
  const { id, data, keyExtractor, renderItem, horizontal, numColumns = 1 } = props;
  const { ItemSeparatorComponent: Separator, initialOffset = 0 } = props;
  const isRTL = useIsRTL();
  const scope = useContext(FocusScopeContext);
  const [list] = useState(() => new ListFocus<Item>(scope, props, () => {}));
  list.options = props;
  const gate = useSequentialLoader(
    props.useSequentialLoading ?? false,
    data.length,
    props.onAllComponentsLoaded,
  );
  useLayoutEffect(() => findEntranceOwner(scope)?.addEntrance?.(list), [scope, list]);

  const sliding = useRef<SlidingHandle>(null);
  const frame = useRef<View>(null);
  const items = useRef<(View | null)[]>([]);
  useImperativeHandle(props.ref, () => {
    const slide = (offset: number, animated: boolean) =>
      sliding.current?.slideTo(-Math.max(0, offset), animated);
    return {
      scrollToOffset: ({ offset, animated = true }) => slide(offset, animated),
      scrollToIndex({ index, viewOffset = 0, viewPosition = 0, animated = true }) {
        const item = items.current[index];
        if (!item) return;
        const free =
          offsetIn(frame.current, horizontal ? "offsetWidth" : "offsetHeight") -
          offsetIn(item, horizontal ? "offsetWidth" : "offsetHeight");
        const start = offsetIn(item, horizontal ? "offsetLeft" : "offsetTop");
        slide(start - viewPosition * free - viewOffset, animated);
      },
    };
  }, [horizontal]);
  useLayoutEffect(() => {
    if (initialOffset) sliding.current?.slideTo(-initialOffset, false);
  }, [initialOffset]);

  const { extraChildrenData, extraData } = props;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new version draws the items again
  const version = useMemo(() => ({}), [extraChildrenData, extraData, renderItem]);
  const places = data.map((item, index) => (
    <View
      key={keyExtractor(item, index)}
      ref={(view) => {
        items.current[index] = view;
      }}
    >
      <Place
        gate={gate}
        id={`${id}--${Reflect.get(Object(item), "id")}`}
        index={index}
        isRTL={isRTL}
        item={item}
        list={list}
        renderItem={renderItem}
        version={version}
      />
      {Separator && index < data.length - 1 && <Separator />}
    </View>
  ));
  const isRow = horizontal || numColumns > 1;
  return (
    <FocusScopeContext value={list}>
      <View onLayout={props.onLayout} ref={frame} style={[{ flexGrow: 1 }, props.style]}>
        <SlidingView
          horizontal={Boolean(horizontal)}
          ref={sliding}
          style={[
            isRow && { flexDirection: "row", flexWrap: horizontal ? "nowrap" : "wrap" },
            props.columnWrapperStyle,
            props.contentContainerStyle,
          ]}
        >
          {places}
        </SlidingView>
      </View>
    </FocusScopeContext>
  );
}
