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
  /** Holds the item's element. */
  parentRef: { readonly current: FocusElement | null };
  extraChildrenData: unknown;
  extraData: unknown;
  /** Another function once the item may show: whoever holds it is drawn again. */
  isReadyToRender: () => boolean;
  /** So have the items before it. */
  isLoaded: boolean;
  onLoadFinished: () => void;
  onLoadFailed: (failure?: unknown) => void;
  /** Lets the focus into the item, or keeps it out. */
  setIsFocusable: (isFocusable: boolean) => void;
}

export type FocusableItemOptions = Partial<Omit<FocusableProps, "ref" | "children">>;

interface FocusableItemProps<Item> extends ItemInfo<Item> {
  list: ListFocus<Item>;
  gate: LoadGate;
  id: string;
  isRTL: boolean;
  renderItem: (props: FocusableListItemProps<Item>) => ReactNode;
  /** Draws the room of an item without the item. */
  drawRoom: (place: { index: number }) => ReactNode;
  focusableItemProps?: FocusableItemOptions;
  extraChildrenData: unknown;
  extraData: unknown;
  /** The last item may look different from one that others follow. */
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
          parentRef,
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

/** An item that cannot be drawn keeps its place in the list, and the focus passes over it. */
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

/** A feed that was loaded anew brings the same entries as other objects. */
export const FocusableItem = memo(
  GuardedItem,
  (previous, next) =>
    DRAWN_AGAIN_FOR.every((name) => previous[name] === next[name]) &&
    (previous.item === next.item || dequal(previous.item, next.item)),
) as typeof GuardedItem;
