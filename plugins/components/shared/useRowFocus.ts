import type { UIComponentRecord } from "@sunvale/config/formats";
import { itemLimit } from "@sunvale/foundation/pipes/componentRules";
import { useLatest } from "@sunvale/host/useLatest";
import { focusTrails } from "@sunvale/rendering/focus/focusTrails";
import { hasPointerFocus } from "@sunvale/rendering/focus/pointer";
import type { FocusOptions, UIComponentProps } from "@sunvale/rendering/model";
import { useContext, useState } from "react";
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
  /** Whether the next page would be shown. */
  canGrow: boolean;
}

interface Current {
  readonly current: RowFocusOptions & { headers: HeaderOffset };
}

/** Scrolls to the focused row, and requests the next page in time. */
export function useRowFocus(options: RowFocusOptions) {
  const headers = useContext(HeaderOffsetContext);
  const latest = useLatest({ ...options, headers });
  return useState(() => createRowFocus(latest))[0];
}

function createRowFocus(latest: Current) {
  const heights: (number | undefined)[] = [];
  let hasHadFocus = false;
  /** The offset that the river was last asked to scroll to; it keeps that one when the focus comes back. */
  let asked: number | undefined;
  /** Scrolls to the focused row later, when the rows above it have not been measured yet. */
  let finish: (() => void) | undefined;

  function bring(index: number, isMove: boolean) {
    const { component, columns, gutter, headers, scrollRiverByOffset } = latest.current;
    const row = getRowIndex({ index, numberOfColumns: columns });
    const offset = rowOffset(heights, row, { gutter, headerOffset: headers.headerOffset });
    finish = offset === undefined ? () => bring(index, isMove) : undefined;
    // The focus also moves without a key, when entries are removed or drawn anew: then it scrolls only to a new
    // offset.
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
      const { component, count, columns, lookahead, canGrow, loadNextData } = latest.current;
      const isSideways = direction === "left" || direction === "right";
      const isBelow = getRowIndex({ index, numberOfColumns: columns }) > 0;
      const isMove = direction !== undefined && (isBelow || (hasHadFocus && !isSideways));
      hasHadFocus = true;
      const isNearEnd = count > 0 && index + lookahead >= count;
      // If the first page is a single row, no key but those within the row can ask for more.
      const isAlone = count <= columns && count !== itemLimit(component) && direction !== undefined;
      // The rows below the one to which the viewer returns may not be there any more.
      const mayLackRows = canGrow && (isAlone || focusTrails.isComingBack());
      const isWanted = isMove || hasPointerFocus() || mayLackRows;
      if (isNearEnd && isWanted) loadNextData?.();
      bring(index, isMove);
    },
  };
}
