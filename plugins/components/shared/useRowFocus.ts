import type { UIComponentRecord } from "@sunvale/config/formats";
import type { FocusOptions, UIComponentProps } from "@sunvale/rendering/model";
import { useContext, useRef } from "react";
import { HeaderOffsetContext } from "./headerOffset";

interface RowFocusOptions extends Pick<UIComponentProps, "scrollRiverByOffset"> {
  component: UIComponentRecord;
  /** How many entries the feed has so far. */
  count: number;
  columns: number;
  gutter: number;
  /** How many entries before the end the next page is asked for. */
  lookahead: number;
  loadNextData: () => void;
}

export const getRowIndex = ({
  index,
  numberOfColumns,
}: {
  index: number;
  numberOfColumns: number;
}) => Math.floor(index / numberOfColumns);

/** How far below the component's top a row starts; nothing as long as a row above it has no height. */
export function rowOffset(
  heights: readonly (number | undefined)[],
  row: number,
  { gutter, headerOffset }: { gutter: number; headerOffset: number },
): number | undefined {
  let offset = row === 0 ? 0 : headerOffset;
  for (let above = 0; above < row; above += 1) {
    const height = heights[above];
    if (!height) return undefined;
    offset += height + gutter;
  }
  return Math.round(offset);
}

/** Brings the row that a key moved the focus to into view, and asks for the next page in time. */
export function useRowFocus({
  component,
  scrollRiverByOffset,
  count,
  columns,
  gutter,
  lookahead,
  loadNextData,
}: RowFocusOptions) {
  const headers = useContext(HeaderOffsetContext);
  const { current: heights } = useRef<(number | undefined)[]>([]);
  const hasHadFocus = useRef(false);

  return {
    onRowLayout(index: number, height: number) {
      if (height > 0) heights[getRowIndex({ index, numberOfColumns: columns })] = height;
    },
    onFocus(index: number, { direction }: FocusOptions = {}) {
      const row = getRowIndex({ index, numberOfColumns: columns });
      const isFirstVisit = row === 0 && !hasHadFocus.current;
      const isSideways = direction === "left" || direction === "right";
      hasHadFocus.current = true;
      if (!direction || isFirstVisit || (row === 0 && isSideways)) return;
      if (count > 0 && index + lookahead >= count) loadNextData();
      const offset = rowOffset(heights, row, { gutter, headerOffset: headers.headerOffset });
      if (offset !== undefined) scrollRiverByOffset?.(offset, true, component.id, index);
    },
  };
}
