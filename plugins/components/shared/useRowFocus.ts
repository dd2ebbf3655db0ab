import type { UIComponentRecord } from "@sunvale/config/formats";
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
  return {
    onRowLayout(index: number, height: number) {
      const { columns } = latest.current;
      if (height > 0) heights[getRowIndex({ index, numberOfColumns: columns })] = height;
    },
    onFocus(index: number, { direction }: FocusOptions = {}) {
      const { component, count, columns, gutter, lookahead, headers, ...river } = latest.current;
      const row = getRowIndex({ index, numberOfColumns: columns });
      const isSideways = direction === "left" || direction === "right";
      const isMove = direction !== undefined && (row > 0 || (hasHadFocus && !isSideways));
      hasHadFocus = true;
      if (isMove && count > 0 && index + lookahead >= count) river.loadNextData?.();
      const offset = rowOffset(heights, row, { gutter, headerOffset: headers.headerOffset });
      // Without a key, the focus comes to another row when entries go, or when all of them are drawn anew.
      if (offset === undefined || (!isMove && offset === asked)) return;
      asked = offset;
      river.scrollRiverByOffset?.(offset, true, component.id, index);
    },
  };
}
