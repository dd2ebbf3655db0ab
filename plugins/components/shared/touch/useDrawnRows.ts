import { useLatest } from "@sunvale/host/useLatest";
import { useKeptPlace } from "@sunvale/rendering/screens/touch/keptPlaces";
import { useVisibleArea, type VisibleArea } from "@sunvale/rendering/screens/touch/useVisibleArea";
import { useViewportEventsContext } from "@sunvale/rendering/screens/touch/viewportEvents";
import {
  type RefObject,
  startTransition,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { Dimensions, type View } from "react-native";
import { DRAWS_AT_REST } from "./rowLook";
import {
  type DrawnRows,
  kept,
  nextRange,
  regrouped,
  roomAround,
  rowHeightIn,
  rowsIn,
} from "./rowRange";
import { useRest } from "./useRest";
import { useSameEntries } from "./useSameEntries";

interface RowsOptions {
  /** The key under which the list's place is stored for when the viewer comes back. */
  listId: string;
  count: number;
  /** The entries in one row; usually more when the phone is turned. */
  columns: number;
  gutter: number;
  /** How many rows are drawn when the screen opens. */
  drawnFirst: number;
  /** How many rows are added per frame. */
  atOnce: number;
}

/**
 * Draws only the rows of a long list that are or may soon be visible, a few per frame, and leaves room for the
 * others. The viewer finds the same rows after coming back, and the same entries after turning the phone.
 */
export function useDrawnRows(
  list: RefObject<View | null>,
  { listId, count, columns, gutter, drawnFirst, atOnce }: RowsOptions,
) {
  const { place, keep } = useKeptPlace(listId);
  /** The height of a row, and the width of the list when it was measured. */
  const [{ height, width }, setRow] = useState({
    height: place?.lengths?.[0] ?? 0,
    width: place?.width ?? 0,
  });
  const step = height + gutter;
  const atStart = { from: 0, to: drawnFirst, reach: drawnFirst };
  const [drawn, setDrawn] = useState<DrawnRows>(() => {
    const first = Math.floor((place?.offset ?? 0) / columns);
    if (!place || first >= count) return atStart;
    const screen = { top: first * step, height: Dimensions.get("window").height };
    return { ...rowsIn(screen, step), reach: Math.min(Math.ceil(place.items / columns), count) };
  });
  const [grouped, setGrouped] = useState(columns);
  if (grouped !== columns) {
    setGrouped(columns);
    setDrawn(regrouped(drawn, grouped, columns));
  } else {
    const left = kept(drawn, count) ?? atStart;
    if (left !== drawn) setDrawn(left);
  }
  const room = roomAround(drawn, { height, gutter });

  const area = useRef<VisibleArea>(undefined);
  const length = drawn.reach * step - gutter;
  const notePlace = useSameEntries(place?.offset ?? 0, { columns, step, width, length });
  const onPage = useLatest({ drawn, room });

  const advance = (screensAhead?: number) => {
    if (!area.current || height === 0) return;
    const next = nextRange(drawn, area.current, { step, count, atOnce }, screensAhead);
    if (next !== drawn) startTransition(() => setDrawn(next));
    else if (DRAWS_AT_REST && (drawn.from > 0 || drawn.to < count)) rest.wait();
  };
  const rest = useRest(() => advance(Number.POSITIVE_INFINITY));
  // biome-ignore lint/correctness/useExhaustiveDependencies: goes on until all that may be seen is drawn
  useEffect(() => advance(), [drawn, step, count]);
  useVisibleArea(list, (seen) => {
    if (seen.top !== area.current?.top) rest.noteMove();
    area.current = seen;
    notePlace(seen);
    if (seen.width === width && height > 0) return advance();
    const { from, to } = onPage.current.drawn;
    const rows = { from, to: Math.min(to, count) };
    const length = seen.length - onPage.current.room.paddingTop - onPage.current.room.paddingBottom;
    if (rows.from < rows.to)
      setRow({ height: rowHeightIn(length, rows, gutter), width: seen.width });
  });

  const latest = useLatest({ drawn, columns, step, height, width });
  useLayoutEffect(
    () => () => {
      const { current: row } = latest;
      if (!area.current || row.height === 0) return;
      // When the viewer has scrolled past the list, its last row is stored.
      const first = Math.min(rowsIn(area.current, row.step).from, row.drawn.reach - 1);
      keep({
        offset: first * row.columns,
        items: row.drawn.reach * row.columns,
        lengths: [row.height],
        width: row.width,
      });
    },
    [keep],
  );
  // Without a scrolling screen around the list all rows are drawn.
  const isScrolled = useViewportEventsContext() !== undefined;
  return isScrolled ? { ...drawn, room } : { from: 0, to: count, room: undefined };
}
