/*
 * Draws a list in a browser as a growing range of items inside a scrolling view. The first range
 * comes from the kept place, and an effect widens it step by step: first over the items whose
 * former heights are known, then further down as the end marker comes near. Each widening changes
 * the range, which runs the effect again until all items are drawn.
 */
import { whenIdle } from "@sunvale/foundation/events/whenIdle";
import { Fragment, type ReactElement, useEffect, useLayoutEffect, useRef, useState } from "react";
import { Dimensions, ScrollView, View } from "react-native";
import { firstRange, widened } from "./drawnRange";
import type { ScreenListProps } from "./screenListProps";

/** The distance below the visible area within which items are drawn early. */
const AHEAD = "0px 0px 400% 0px";

/** Milliseconds after which the next item is drawn, even if the page is never idle. */
const PATIENCE = 100;

const toElement = (view: unknown) => (view instanceof Element ? view : null);

/** The page scrolls by itself. Items below the visible area are drawn early, while the page is idle, and stay. */
export function ScreenList<Item>({
  ref: given,
  data,
  getKey,
  draw,
  footer,
  place,
  ...scrolling
}: ScreenListProps<Item>): ReactElement {
  const own = useRef<ScrollView>(null);
  const scroller = given ?? own;
  const end = useRef<View>(null);
  const [range, setRange] = useState(() => firstRange(place, Dimensions.get("window").height));
  const heldPlaces = place?.lengths ?? [];

  const offset = useRef(place?.offset);
  // Runs before the browser paints. The empty boxes with held heights already give the content its
  // former length, so the offset can be reached.
  useLayoutEffect(() => {
    const element = toElement(scroller.current);
    if (element && offset.current) element.scrollTop = offset.current;
  }, [scroller]);

  const isWhole = range.from === 0 && range.to >= data.length;
  // With eight held lengths and a first range of 3 to 5, three idle steps give 2 to 6, 1 to 7 and
  // 0 to 8; only then does the observer take over.
  const hasGaps = range.from > 0 || range.to < Math.min(data.length, heldPlaces.length);
  useEffect(() => {
    const sentinel = toElement(end.current);
    if (isWhole || !sentinel) return;
    const widen = () => setRange(widened(range));
    if (hasGaps) return whenIdle(widen, PATIENCE);
    let stopWaiting: (() => void) | undefined;
    const observer = new IntersectionObserver(
      (seen) => {
        // The observer may report several times before the page is idle, but one run of the effect
        // plans a single widening.
        if (seen.some(({ isIntersecting }) => isIntersecting))
          stopWaiting ??= whenIdle(widen, PATIENCE);
      },
      { root: toElement(scroller.current), rootMargin: AHEAD },
    );
    observer.observe(sentinel);
    return () => {
      observer.disconnect();
      stopWaiting?.();
    };
  }, [range, isWhole, hasGaps, scroller]);

  return (
    <ScrollView {...scrolling} ref={scroller}>
      {data.map((item, index) => {
        const isDrawn = index >= range.from && index < range.to;
        const held = heldPlaces[index];
        if (!isDrawn && held === undefined) return null;
        return (
          <Fragment key={getKey(item)}>
            {isDrawn ? draw(item, index) : <View style={{ height: held }} />}
          </Fragment>
        );
      })}
      <View ref={end} />
      {footer}
    </ScrollView>
  );
}
