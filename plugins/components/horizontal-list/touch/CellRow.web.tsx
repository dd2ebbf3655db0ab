import { Box } from "@sunvale/rendering/cells/elements/Box";
import { type CSSProperties, useEffect, useLayoutEffect, useRef, useState } from "react";
import { useLocaleContext } from "react-native-web";
import { holds, join, rangeAt } from "./cellRange";
import { type CellRowProps, END_REACHED_THRESHOLD } from "./cellRowProps";

/** How many views of cells are drawn on both sides of the visible ones, and how few may be left before more are. */
const AHEAD = 1;
const ENOUGH = 0.5;

const ROW: CSSProperties = {
  overflowX: "auto",
  overflowY: "hidden",
  overscrollBehaviorX: "contain",
  scrollbarWidth: "none",
};

/** From right to left the page counts below 0. */
const offsetOf = (row: HTMLElement) => Math.abs(row.scrollLeft);

/** Has the row say once that its end is near, and again when it has been away or there are more cells. */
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

/** The page has the row follow the thumb by itself; the row only draws the cells that may come next. */
export function CellRow<Item>(props: CellRowProps<Item>) {
  const { items, itemWidth, itemHeight, gutter, snapToAlignment, viewWidth, onLoad } = props;
  const { initialOffset = 0 } = props;
  const row = useRef<HTMLDivElement>(null);
  const sign = useLocaleContext().direction === "rtl" ? -1 : 1;
  const checkEnd = useEndReached(props);

  const step = Math.max(1, itemWidth + gutter);
  const cellsAround = (offset: number, views: number) =>
    rangeAt({ offset, viewWidth, step }, views);
  const [drawn, setDrawn] = useState(() => cellsAround(initialOffset, AHEAD));
  const draw = (offset: number) => {
    if (!holds(drawn, cellsAround(offset, ENOUGH), items.length))
      setDrawn(join(drawn, cellsAround(offset, AHEAD)));
  };

  // A turned device shows the same cells, in another width.
  const place = useRef(initialOffset / step);
  useLayoutEffect(() => {
    if (row.current) row.current.scrollLeft = sign * place.current * step;
  }, [sign, step]);

  const [startTime] = useState(() => performance.now());
  const isLoaded = items.length > 0;
  // biome-ignore lint/correctness/useExhaustiveDependencies: told once
  useEffect(() => {
    if (isLoaded) onLoad({ elapsedTimeInMs: performance.now() - startTime });
  }, [isLoaded]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: more or wider cells move the end
  useEffect(() => {
    if (row.current) checkEnd(row.current);
  }, [items.length, step]);

  const slot: CSSProperties = {
    display: "flex",
    flexDirection: "column",
    flexShrink: 0,
    width: itemWidth,
    height: itemHeight,
    scrollSnapAlign: snapToAlignment,
  };
  const { paddingLeft, paddingRight } = props.contentStyle;
  return (
    <div
      onScroll={({ currentTarget }) => {
        const offset = offsetOf(currentTarget);
        place.current = offset / step;
        draw(offset);
        checkEnd(currentTarget);
        props.onScroll(offset);
      }}
      onScrollEnd={({ currentTarget }) => props.onMomentumScrollEnd(offsetOf(currentTarget))}
      ref={row}
      style={{
        ...ROW,
        scrollSnapType: snapToAlignment && "x mandatory",
        scrollPaddingInline: `${paddingLeft}px ${paddingRight}px`,
      }}
    >
      <Box style={[props.contentStyle, { flexDirection: "row", gap: gutter }]}>
        {items.map((item, index) => (
          <div key={props.keyExtractor(item, index)} style={slot}>
            {drawn.first <= index && index < drawn.end && props.renderItem(item, index)}
          </div>
        ))}
      </Box>
    </div>
  );
}
