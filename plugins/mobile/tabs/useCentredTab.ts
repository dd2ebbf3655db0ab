import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import { useEffect, useRef } from "react";
import type { ScrollView, View } from "react-native";
import { scrollPosition } from "./scrollPosition";

/** Scrolls the row so that the selected tab is in its middle. Only a newly selected one glides there. */
export function useCentredTab(selectedId: string, visibleWidth: number) {
  const list = useRef<ScrollView>(null);
  const frame = useRef<View>(null);
  const row = useRef<View>(null);
  const selected = useRef<View>(null);
  const centredId = useRef(selectedId);
  const isRTL = useIsRTL();
  // biome-ignore lint/correctness/useExhaustiveDependencies: only another tab or width scrolls the row
  useEffect(() => {
    const animated = centredId.current !== selectedId;
    centredId.current = selectedId;
    frame.current?.measure((_x, _y, frameWidth) => {
      row.current?.measure((_rowX, _rowY, rowWidth, _rowHeight, rowLeft) => {
        selected.current?.measure((_tabX, _tabY, width, _height, left) => {
          const centred = left - rowLeft + width / 2 - frameWidth / 2;
          const hidden = Math.max(0, rowWidth - frameWidth);
          const fromLeft = Math.min(Math.max(centred, 0), hidden);
          list.current?.scrollTo({ x: scrollPosition(fromLeft, hidden, isRTL), animated });
        });
      });
    });
  }, [selectedId, visibleWidth]);
  return { list, frame, row, selected };
}
