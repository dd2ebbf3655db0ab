import { useEffect, useRef } from "react";
import type { ScrollView, View } from "react-native";

/** Moves a row of tabs until the selected one stands in its middle; the screen opens with it there. */
export function useCentredTab(selectedId: string) {
  const list = useRef<ScrollView>(null);
  const frame = useRef<View>(null);
  const selected = useRef<View>(null);
  const offset = useRef(0);
  const isOpening = useRef(true);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another tab moves the row
  useEffect(() => {
    const animated = !isOpening.current;
    isOpening.current = false;
    // Both are measured on the screen, which holds from either reading side.
    frame.current?.measure((_x, _y, width, _height, left) => {
      selected.current?.measure((_tabX, _tabY, tabWidth, _tabHeight, tabLeft) => {
        const distance = tabLeft + tabWidth / 2 - (left + width / 2);
        list.current?.scrollTo({ x: offset.current + distance, animated });
      });
    });
  }, [selectedId]);
  return { list, frame, selected, offset };
}
