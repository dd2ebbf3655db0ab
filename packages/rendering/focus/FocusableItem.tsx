import { dequal } from "dequal";
import { memo, type ReactNode, useMemo, useState } from "react";
import type { FocusElement, FocusNeighbours } from "../model";
import { PartBoundary } from "../views/PartBoundary";
import { DirectedFocusable, type FocusableProps } from "./Focusable";
import { focusManager } from "./focusManager";
import type { ItemInfo, ListFocus } from "./listFocus";
import { type LoadGate, useLoadState } from "./loadGate";

export interface FocusableListItemProps<Item> extends ItemInfo<Item> {
  focused: boolean;
  parentFocus: FocusNeighbours;
  /** The item's element; null while the item is drawn for the first time. */
  focusableRef: FocusElement | null;
  /** Holds the item's element. */
  parentRef: { readonly current: FocusElement | null };
  renderItem: (props: FocusableListItemProps<Item>) => ReactNode;
  useSequentialLoading: boolean;
  extraChildrenData: unknown;
  extraData: unknown;
  /** Becomes another function once the item may be shown, so that components which hold it are drawn again. */
  isReadyToRender: () => boolean;
  /** Whether this item and those before it have loaded. */
  isLoaded: boolean;
  onLoadFinished: () => void;
  onLoadFailed: (failure?: unknown) => void;
  /** Decides whether the focus may enter the item. */
  setIsFocusable: (isFocusable: boolean) => void;
}

export type FocusableItemOptions = Partial<Omit<FocusableProps, "ref" | "children">>;

interface FocusableItemProps<Item> extends ItemInfo<Item> {
  list: ListFocus<Item>;
  gate: LoadGate;
  id: string;
  isRTL: boolean;
  useSequentialLoading: boolean;
  renderItem: (props: FocusableListItemProps<Item>) => ReactNode;
  /** Draws an empty space of the item's size. */
  drawRoom: (place: { index: number }) => ReactNode;
  focusableItemProps?: FocusableItemOptions;
  extraChildrenData: unknown;
  extraData: unknown;
  /** The number of items: the last one may look different. */
  count: number;
}

/** For a list whose items hold others that take the focus. */
export const AREAS: FocusableItemOptions = { isArea: true };

const READY = () => true;
const WAITING = () => false;

function DrawnItem<Item>({
  list,
  gate,
  id,
  item,
  index,
  isRTL,
  renderItem,
  useSequentialLoading,
  focusableItemProps,
  extraChildrenData,
  extraData,
}: FocusableItemProps<Item>) {
  const state = useLoadState(gate, index);
  const [isFocusable, setIsFocusable] = useState(() => list.isFocusable(index));
  const reports = useMemo(
    () => ({
      onLoadFinished: () => gate.finish(index),
      onLoadFailed: () => gate.finish(index),
      setIsFocusable(value: boolean) {
        list.setIsFocusable(index, value);
        setIsFocusable(value);
      },
    }),
    [list, gate, index],
  );
  const { ref, parentRef, ...place } = list.placeOf(index);
  return (
    <DirectedFocusable
      {...place}
      blockFocus={state !== "loaded"}
      disableFocus={!isFocusable}
      id={id}
      isRTL={isRTL}
      {...focusableItemProps}
      ref={ref}
    >
      {(focused, parentFocus) =>
        renderItem({
          ...reports,
          item,
          index,
          focused,
          parentFocus,
          focusableRef: parentRef.current,
          parentRef,
          renderItem,
          useSequentialLoading,
          extraChildrenData,
          extraData,
          isReadyToRender: state === "waiting" ? WAITING : READY,
          isLoaded: state === "loaded",
        })
      }
    </DirectedFocusable>
  );
}

const CLOSED: FocusableItemOptions = { disableFocus: true };

/** An item that fails to draw keeps its place in the list, and the focus skips it. */
function GuardedItem<Item>(props: FocusableItemProps<Item>) {
  const { item, index, gate, drawRoom } = props;
  return (
    <PartBoundary
      drawnFrom={[item]}
      fallback={<DrawnItem {...props} focusableItemProps={CLOSED} renderItem={drawRoom} />}
      onFailure={() => {
        gate.finish(index);
        focusManager.open();
      }}
    >
      <DrawnItem {...props} />
    </PartBoundary>
  );
}

const DRAWN_AGAIN_FOR = [
  "index",
  "id",
  "count",
  "isRTL",
  "renderItem",
  "focusableItemProps",
  "extraChildrenData",
  "extraData",
] as const satisfies (keyof FocusableItemProps<unknown>)[];

/** A feed that was loaded again brings equal entries as new objects, so entries are compared by their content. */
export const FocusableItem = memo(
  GuardedItem,
  (previous, next) =>
    DRAWN_AGAIN_FOR.every((name) => previous[name] === next[name]) &&
    (previous.item === next.item || dequal(previous.item, next.item)),
) as typeof GuardedItem;
