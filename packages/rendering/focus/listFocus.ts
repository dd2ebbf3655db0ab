import { memberOf } from "@sunvale/foundation/values/memberOf";
import type {
  Direction,
  FocusElement,
  FocusEntrance,
  FocusNeighbours,
  FocusOptions,
  FocusScope,
  FocusStep,
  TrackPlace,
} from "../model";
import { focusManager } from "./focusManager";
import { NEIGHBOUR, resolveTarget, scopesOf, takesFocus } from "./focusRules";
import { focusTrails } from "./focusTrails";
import { isFocusable } from "./isFocusable";
import { findNeighbour, type ListShape } from "./listNeighbours";
import type { FocusHandlers } from "./Touchable";
import type { TrackHandle } from "./track/Track";

export interface ItemInfo<Item> {
  item: Item;
  index: number;
}

type ElementHandler<Item> = (
  element: FocusElement,
  info: ItemInfo<Item>,
  options?: FocusOptions,
) => void;

export interface ListFocusOptions<Item> extends FocusNeighbours, Omit<ListShape, "count"> {
  id: string;
  data?: readonly Item[];
  /** The item that takes the focus first. */
  initialScrollIndex?: number;
  /** Gives the focus back to the item that had it last. */
  withStateMemory?: boolean;
  initialFocusDirection?: Direction;
  onListElementFocus?: ElementHandler<Item>;
  onListElementBlur?: ElementHandler<Item>;
  onListElementPress?: ElementHandler<Item>;
  onListElementPressOut?: ElementHandler<Item>;
  onListElementLongPress?: ElementHandler<Item>;
}

/**
 * The focus properties of an item. They are made once for each place in the list, so that items are not drawn again
 * for them.
 */
export interface PlaceFocus extends Required<FocusNeighbours>, FocusHandlers {
  ref: (element: FocusElement | null) => void;
  parentRef: { readonly current: FocusElement | null };
}

/** The items of one list, as the focus manager needs them. */
export class ListFocus<Item> implements FocusScope, FocusEntrance {
  readonly elements: (FocusElement | null)[] = [];
  /** The item that the viewer left on this list when another screen opened. */
  private readonly step: FocusStep | undefined;
  private readonly places: PlaceFocus[] = [];
  private readonly focusable: boolean[] = [];
  private lastIndex: number | undefined;
  private lastItemId: unknown;
  private isServed = false;
  /** A key asked for an item that has not been drawn yet. */
  private awaited: { index: number; from: FocusElement; direction: Direction } | undefined;

  constructor(
    readonly parent: FocusScope | null,
    /** Replaced at each drawing, so that keys always use the current list. */
    public options: ListFocusOptions<Item>,
    private readonly track: { readonly current: TrackHandle | null },
  ) {
    const { id } = options;
    const outer = [...scopesOf({ scope: parent })].filter(
      (scope) => scope instanceof ListFocus && scope.options.id === id,
    );
    this.step = focusTrails.stepIn(id, outer.length);
  }

  get initialFocusDirection() {
    return this.options.initialFocusDirection;
  }

  getCandidates() {
    const opened = this.findOpened();
    if (opened !== undefined) {
      const element = this.elements[opened];
      // The opened item has not loaded yet, and no earlier one may take the focus instead.
      if (!element || element.props.blockFocus) return [];
      if (takesFocus(element)) return [element];
    }
    const { initialScrollIndex = 0, withStateMemory = true } = this.options;
    return this.elementsFrom((withStateMemory ? this.findLast() : undefined) ?? initialScrollIndex);
  }

  getSurvivors() {
    return this.elementsFrom(this.findLast() ?? 0);
  }

  startsWith(element: FocusElement) {
    if (focusTrails.hasMovedOn()) return false;
    const start = this.findOpened() ?? this.options.initialScrollIndex ?? 0;
    return this.elementsFrom(start).find(takesFocus) === element;
  }

  getStep(): FocusStep | undefined {
    // An item that was drawn anew while it had the focus has not received it again.
    const index = this.findLast() ?? this.elements.findIndex((each) => each && hasFocus(each));
    if (index < 0) return undefined;
    const { id: listId, data } = this.options;
    const place = this.track.current?.getPlace();
    return { listId, index, itemId: memberOf(data?.[index], "id"), place };
  }

  /** The item that the viewer had opened, else the one in its place, until they move the focus after coming back. */
  private findOpened(): number | undefined {
    const { step } = this;
    const { data } = this.options;
    if (!step || !data?.length || !focusTrails.isComingBack()) return undefined;
    return findItem(data, step);
  }

  /** The item that had the focus last, else the one in its place. */
  private findLast(): number | undefined {
    const { lastIndex: index, lastItemId: itemId } = this;
    return index === undefined ? undefined : findItem(this.options.data ?? [], { index, itemId });
  }

  /** The place of the list when the viewer left it. Its offset is valid only if the item has the same index as then. */
  findLeftPlace(): { index: number; place: TrackPlace | undefined } | undefined {
    const index = this.findOpened();
    if (index === undefined) return undefined;
    const place = this.step?.place;
    return { index, place: index === this.step?.index ? place : place && { sizes: place.sizes } };
  }

  /** Offers the list to the element around it, which then passes the focus on to one of the items. */
  offerEntrance(): (() => void) | undefined {
    for (let scope = this.parent; scope; scope = scope.parent) {
      if (scope.addEntrance) return scope.addEntrance(this);
    }
  }

  /** Call it after each drawing. A list that should have the focus takes it as soon as an item can have it. */
  settle(isFocused: boolean) {
    focusManager.settle(this);
    this.followFocused();
    const candidates = this.getCandidates();
    if (!isFocused || candidates.length === 0) this.isServed = false;
    else if (!this.isServed) {
      this.isServed = true;
      const { focused } = focusManager;
      if (focused && [...scopesOf(focused)].includes(this)) return;
      const { initialFocusDirection } = this;
      focusManager.setFocus(candidates.find(takesFocus) ?? candidates[0], {
        initialFocusDirection,
      });
    }
  }

  /** Call it once the track has drawn more items: a key may have asked for one of them. */
  readonly takeAwaited = () => {
    const { awaited } = this;
    const element = awaited && this.elements[awaited.index];
    if (!element) return;
    this.awaited = undefined;
    const { from, direction } = awaited;
    if (hasFocus(from)) focusManager.setFocus(element, { direction });
  };

  /** Scrolls to the focused item when items were added or removed before it. */
  private followFocused() {
    const { focused } = focusManager;
    const { lastIndex } = this;
    if (!focused || lastIndex === undefined || this.elements[lastIndex] === focused) return;
    const index = this.elements.indexOf(focused);
    if (index >= 0) this.placeOf(index).onFocus?.(focused);
  }

  isFocusable(index: number): boolean {
    this.focusable[index] ??= isFocusable(this.options.data?.[index]);
    return this.focusable[index];
  }

  setIsFocusable(index: number, value: boolean) {
    this.focusable[index] = value;
  }

  placeOf(index: number): PlaceFocus {
    this.places[index] ??= this.createPlace(index);
    return this.places[index];
  }

  /** The item at the index, those after it, then those before it. */
  private elementsFrom(index: number): FocusElement[] {
    const count = this.options.data?.length ?? 0;
    const start = Math.max(0, Math.min(index, count - 1));
    const drawn = this.elements.slice(0, count);
    return [...drawn.slice(start), ...drawn.slice(0, start).reverse()].filter(
      (element) => element !== null && element !== undefined,
    );
  }

  private createPlace(index: number): PlaceFocus {
    const neighbour = (direction: Direction) => follow(() => this.findNeighbour(index, direction));
    const handler =
      (name: `onListElement${"Blur" | "Press" | "PressOut" | "LongPress"}`) =>
      (element: FocusElement, options?: FocusOptions) =>
        this.report(name, index, element, options);
    return {
      nextFocusUp: neighbour("up"),
      nextFocusDown: neighbour("down"),
      nextFocusLeft: neighbour("left"),
      nextFocusRight: neighbour("right"),
      onFocus: (element, options) => {
        this.awaited = undefined;
        this.lastIndex = index;
        this.lastItemId = memberOf(this.options.data?.[index], "id");
        this.track.current?.activate(index);
        this.report("onListElementFocus", index, element, options);
      },
      onBlur: handler("onListElementBlur"),
      onPress: handler("onListElementPress"),
      onPressOut: handler("onListElementPressOut"),
      onLongPress: handler("onListElementLongPress"),
      ref: (element) => {
        this.elements[index] = element;
      },
      parentRef: follow(() => this.elements[index] ?? null),
    };
  }

  private findNeighbour(index: number, direction: Direction): FocusElement | null {
    const { data = [], ...shape } = this.options;
    const { awaited } = this;
    const from = this.elements[index];
    // The focus may only pass over this item, since that one cannot take it.
    const isStart = from && hasFocus(from);
    // Keys can arrive faster than a device draws, so the next one continues from the awaited item.
    const start = isStart && awaited?.from === from ? awaited.index : index;
    const found = findNeighbour(start, direction, { ...shape, count: data.length });
    if (found === undefined) return null;
    if (found === "outside") return resolveTarget(this.options[NEIGHBOUR[direction]]);
    const element = this.elements[found] ?? null;
    this.awaited = element || !isStart ? undefined : { index: found, from, direction };
    if (this.awaited) this.track.current?.activate(found);
    return element;
  }

  private report(
    name: `onListElement${"Focus" | "Blur" | "Press" | "PressOut" | "LongPress"}`,
    index: number,
    element: FocusElement,
    options?: FocusOptions,
  ) {
    const item = this.options.data?.[index];
    if (item !== undefined) this.options[name]?.(element, { item, index }, options);
  }
}

/** The index of an item in a list that may have changed, else that of the item in its place. */
function findItem(
  data: readonly unknown[],
  { index, itemId }: Omit<FocusStep, "listId" | "place">,
) {
  const isWanted = (item: unknown) => memberOf(item, "id") === itemId;
  const found = isWanted(data[index]) ? index : data.findIndex(isWanted);
  return found < 0 ? Math.min(index, data.length - 1) : found;
}

/** Whether the element, or one inside it, has the focus. */
function hasFocus(element: FocusElement): boolean {
  const { focused } = focusManager;
  if (!focused || focused === element) return focused === element;
  return [...scopesOf(focused)].some((scope) => scope.element === element);
}

/** A reference whose element is looked up at each access. */
const follow = (find: () => FocusElement | null) => ({
  get current() {
    return find();
  },
});
