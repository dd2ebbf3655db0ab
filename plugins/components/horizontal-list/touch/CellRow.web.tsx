import { useLatest } from "@sunvale/host/useLatest";
import { Box } from "@sunvale/rendering/cells/elements/Box";
import { type CSSProperties, useEffect, useLayoutEffect, useRef, useState } from "react";
import { type CellRowProps, END_REACHED_THRESHOLD } from "./cellRowProps";
import { useDrawnCells } from "./useDrawnCells";

const ROW: CSSProperties = {
  // With `display: block` browsers leave out the padding after the last cell.
  display: "flex",
  overflowX: "auto",
  overflowY: "hidden",
  scrollbarWidth: "none",
};

/** `scrollLeft` is negative in a page that is read from right to left. */
const offsetOf = (row: HTMLElement) => Math.abs(row.scrollLeft);

function scrollTo(row: HTMLElement, offset: number): void {
  row.scrollLeft = getComputedStyle(row).direction === "rtl" ? -offset : offset;
}

/** Calls back, before the page is painted, when the element is shown or its width changes. */
function useWidthChange(onChange: (element: HTMLElement) => void) {
  const element = useRef<HTMLDivElement>(null);
  const latest = useLatest(onChange);
  useLayoutEffect(() => {
    const observed = element.current;
    if (!observed) return;
    let width = 0;
    const observer = new ResizeObserver(() => {
      if (observed.clientWidth === width) return;
      width = observed.clientWidth;
      if (width > 0) latest.current(observed);
    });
    observer.observe(observed);
    return () => observer.disconnect();
  }, []);
  return element;
}

/** Reports once that the end is near, and again after the row has scrolled back or got more cells. */
function useEndReached<Item>({ items, onEndReached }: CellRowProps<Item>) {
  const seen = useRef({ count: 0, isNear: false });
  return (row: HTMLElement) => {
    const left = row.scrollWidth - row.clientWidth - offsetOf(row);
    const isNear = items.length > 0 && left < row.clientWidth * END_REACHED_THRESHOLD;
    const { count, isNear: wasNear } = seen.current;
    seen.current = { count: items.length, isNear };
    if (isNear && !(wasNear && count === items.length)) onEndReached?.();
  };
}

/** Milliseconds after its last movement until a row counts as still in WebKit. */
const STILLNESS = 150;

/** Sends the event that tells the end of a movement, which WebKit lacks. Call it with each movement. */
function useScrollEnd() {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return (row: HTMLElement) => {
    if (Reflect.has(row, "onscrollend")) return;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => row.dispatchEvent(new Event("scrollend")), STILLNESS);
  };
}

/** The browser scrolls the row by itself; only the cells that may soon be visible are drawn. */
export function CellRow<Item>(props: CellRowProps<Item>) {
  const { items, itemWidth, minItemHeight, gutter, contentStyle, snapToAlignment, viewWidth } =
    props;
  const { initialOffset = 0, onLoad } = props;
  const step = Math.max(1, itemWidth + gutter);
  const cells = useDrawnCells({ count: items.length, step, viewWidth, initialOffset });
  const checkEnd = useEndReached(props);
  const awaitEnd = useScrollEnd();

  /** The first visible cell, counted in cells, so that a turned device shows the same one in another width. */
  const place = useRef(initialOffset / step);
  const settle = (row: HTMLElement) => {
    scrollTo(row, place.current * step);
    // A shorter row cannot scroll that far, so its actual offset is read back.
    cells.moveTo(offsetOf(row));
    cells.rest();
    checkEnd(row);
  };
  const row = useWidthChange(settle);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only another cell width changes the cells' places
  useLayoutEffect(() => {
    if (row.current?.clientWidth) settle(row.current);
  }, [step]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only more cells change where the row ends
  useEffect(() => {
    if (row.current?.clientWidth) checkEnd(row.current);
  }, [items.length]);

  const [startTime] = useState(() => performance.now());
  const hasCells = items.length > 0;
  // biome-ignore lint/correctness/useExhaustiveDependencies: reported once
  useEffect(() => {
    if (hasCells) onLoad({ elapsedTimeInMs: performance.now() - startTime });
  }, [hasCells]);

  const slot: CSSProperties = {
    display: "flex",
    flexDirection: "column",
    flexShrink: 0,
    width: itemWidth,
    minHeight: minItemHeight,
    scrollSnapAlign: snapToAlignment,
  };
  return (
    <div
      onScroll={({ currentTarget }) => {
        const offset = offsetOf(currentTarget);
        place.current = offset / step;
        cells.moveTo(offset);
        checkEnd(currentTarget);
        awaitEnd(currentTarget);
        props.onScroll(offset);
      }}
      onScrollEnd={({ currentTarget }) => {
        cells.rest();
        props.onMomentumScrollEnd(offsetOf(currentTarget));
      }}
      ref={row}
      style={{
        ...ROW,
        scrollSnapType: snapToAlignment && "x mandatory",
        scrollPaddingInline: `${contentStyle.paddingLeft}px ${contentStyle.paddingRight}px`,
      }}
    >
      <Box style={[contentStyle, { flexDirection: "row", minWidth: "100%", gap: gutter }]}>
        {items.map((item, index) => (
          <div key={props.keyExtractor(item, index)} style={slot}>
            {cells.isDrawn(index) && props.renderItem(item, index)}
          </div>
        ))}
      </Box>
    </div>
  );
}
