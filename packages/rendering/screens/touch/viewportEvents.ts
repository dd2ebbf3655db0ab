import { memberOf } from "@sunvale/foundation/values/memberOf";
import { createContext, useContext } from "react";
import type { ScrollView, View } from "react-native";

/** One report of a list's visible area. */
export interface ViewportEvent {
  offsetX: number;
  offsetY: number;
  width: number;
  height: number;
  /** The node against which a view measures its position. */
  parentHandle: unknown;
  /** Whether the content was laid out again, so that earlier positions are no longer valid. */
  shouldMeasureLayout: boolean;
}

/** Whether a view can be measured against it. */
export const isNode = (value: unknown): value is Parameters<View["measureLayout"]>[0] =>
  typeof value === "number" || (typeof value === "object" && value !== null);

const canScroll = (list: unknown): list is Pick<ScrollView, "scrollTo"> =>
  typeof memberOf(list, "scrollTo") === "function";

type Listener = (event: ViewportEvent) => void;

export class ViewportEvents {
  listeners: Listener[] = [];
  lastEvent: ViewportEvent | undefined;

  constructor(readonly firesLastEventOnAdd = false) {}

  notify = (event: ViewportEvent): void => {
    this.lastEvent = event;
    for (const listener of [...this.listeners]) listener(event);
  };

  /** Scrolls the list at once, without an animation. */
  scrollBy(distance: number): void {
    const { parentHandle, offsetY = 0 } = this.lastEvent ?? {};
    if (canScroll(parentHandle)) parentHandle.scrollTo({ y: offsetY + distance, animated: false });
  }

  addListener(listener: Listener): void {
    if (this.listeners.includes(listener)) return;
    this.listeners.push(listener);
    if (this.firesLastEventOnAdd && this.lastEvent) listener(this.lastEvent);
  }

  removeListener(listener: Listener): void {
    this.listeners = this.listeners.filter((known) => known !== listener);
  }
}

export const ViewportEventContext = createContext<ViewportEvents | undefined>(undefined);
export const useViewportEventsContext = () => useContext(ViewportEventContext);

/** The ratio enlarges the area by that share of its size, so that views count as visible a little early. */
export function isInViewport(
  viewportOffset: number,
  viewportSize: number,
  offset: number,
  size: number,
  preTriggerRatio = 0,
): boolean {
  const margin = viewportSize * preTriggerRatio;
  return offset + size > viewportOffset - margin && offset < viewportOffset + viewportSize + margin;
}
