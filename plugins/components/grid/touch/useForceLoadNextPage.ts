import { useLatest } from "@sunvale/host/useLatest";
import { useCallback, useEffect, useRef, useState } from "react";
import type { LayoutChangeEvent } from "react-native";

interface GridSize {
  numColumns: number;
  itemsCount: number;
  gutterHeight: number;
}

/** Whether the rows of a page are at least as high as the grid. */
export function fillsGrid(
  { numColumns, itemsCount, gutterHeight }: GridSize,
  itemHeight: number,
  gridHeight: number,
): boolean {
  const rows = itemsCount / numColumns;
  return itemHeight * rows + gutterHeight * (rows - 1) >= gridHeight;
}

/** The first height above 0 that a view reports; hidden views report 0. */
function useFirstHeight() {
  const [height, setHeight] = useState(0);
  const onLayout = useCallback(
    ({ nativeEvent }: LayoutChangeEvent) =>
      setHeight((known) => known || nativeEvent.layout.height),
    [],
  );
  return [height, onLayout] as const;
}

/**
 * Asks for the second page as soon as the first one fills the grid: once, since each further page fills it
 * too, and the whole feed would load without a touch.
 */
export function useForceLoadNextPage({
  loadNextPage,
  ...size
}: GridSize & { loadNextPage: () => void }) {
  const [itemHeight, onItemLayout] = useFirstHeight();
  const [gridHeight, onContainerLayout] = useFirstHeight();
  const isMeasured = itemHeight > 0 && gridHeight > 0;
  const firstPage = useRef(0);
  firstPage.current ||= size.itemsCount;
  const latest = useLatest(() => {
    // The screen may have asked for the second page before.
    const isFirst = size.itemsCount === firstPage.current;
    if (isFirst && fillsGrid(size, itemHeight, gridHeight)) loadNextPage();
  });
  useEffect(() => {
    if (isMeasured) latest.current();
  }, [isMeasured]);
  return { onItemLayout, onContainerLayout };
}
