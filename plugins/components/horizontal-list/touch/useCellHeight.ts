import { useCallback, useState } from "react";
import type { LayoutChangeEvent } from "react-native";

/**
 * The height of cells of this width. After the device is turned the old height is used until the new one is
 * measured.
 */
export function useCellHeight(cellWidth: number, initial?: { height: number }) {
  const [measured, setMeasured] = useState(initial && { cellWidth, height: initial.height });
  const measure = useCallback(
    ({ nativeEvent }: LayoutChangeEvent) => {
      const height = Math.round(nativeEvent.layout.height);
      // Hidden cells report a height of 0.
      if (height > 0) setMeasured({ cellWidth, height });
    },
    [cellWidth],
  );
  return { height: measured?.height, isKnown: measured?.cellWidth === cellWidth, measure };
}
