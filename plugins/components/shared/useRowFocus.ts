import type { UIComponentRecord } from "@sunvale/config/formats";
import { hasPointerFocus } from "@sunvale/rendering/focus/pointer";
import type { FocusOptions, UIComponentProps } from "@sunvale/rendering/model";
import { useContext, useRef, useState } from "react";
import { type HeaderOffset, HeaderOffsetContext } from "./headerOffset";
import { getRowIndex, rowOffset } from "./rowGeometry";

interface RowFocusOptions extends Pick<UIComponentProps, "scrollRiverByOffset" | "loadNextData"> {
  component: UIComponentRecord;
  /** How many entries the feed has so far. */
  count: number;
  columns: number;
  gutter: number;
  /** How many entries before the end the next page is asked for. */
  lookahead: number;
}

interface Current {
  readonly current: RowFocusOptions & { headers: HeaderOffset };
}

/** Brings the row that a key moved the focus to into view, and asks for the next page in time. */
export function useRowFocus(options: RowFocusOptions) {
  const headers = useContext(HeaderOffsetContext);
  const latest = useRef({ ...options, headers });
  latest.current = { ...options, headers };
  return useState(() => createRowFocus(latest))[0];
}

function createRowFocus(latest: Current) {
  const heights: (number | undefined)[] = [];
  let hasHadFocus = false;
  /** Where the river has been asked to stand, which it keeps for when the focus comes back. */
  let asked: number | undefined;
  /** The focus may come before the rows above it have been measured. */
  let finish: (() => void) | undefined;

  function bring(index: number, isMove: boolean) {
    const { component, columns, gutter, headers, scrollRiverByOffset } = latest.current;
    const row = getRowIndex({ index, numberOfColumns: columns });
    const offset = rowOffset(heights, row, { gutter, headerOffset: headers.headerOffset });
    finish = offset === undefined ? () => bring(index, isMove) : undefined;
    // Without a key, the focus comes to another row when entries go, or when all of them are drawn anew.
    if (offset === undefined || (!isMove && offset === asked)) return;
    asked = offset;
    scrollRiverByOffset?.(offset, true, component.id, index);
  }

  return {
    onRowLayout(index: number, height: number) {
      const { columns } = latest.current;
      if (height > 0) heights[getRowIndex({ index, numberOfColumns: columns })] = height;
      finish?.();
    },
    onFocus(index: number, { direction }: FocusOptions = {}) {
      const { count, columns, lookahead, loadNextData } = latest.current;
      const isSideways = direction === "left" || direction === "right";
      const isBelow = getRowIndex({ index, numberOfColumns: columns }) > 0;
      const isMove = direction !== undefined && (isBelow || (hasHadFocus && !isSideways));
      hasHadFocus = true;
      const isNearEnd = count > 0 && index + lookahead >= count;
      if (isNearEnd && (isMove || hasPointerFocus())) loadNextData?.();
      bring(index, isMove);
    },
  };
}
