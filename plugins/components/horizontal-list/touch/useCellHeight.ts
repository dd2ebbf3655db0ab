import { useCallback, useState } from "react";
import type { LayoutChangeEvent } from "react-native";

/** How high cells of this width are. Those of a turned device keep their height until it is known anew. */
export function useCellHeight(cellWidth: number, initial?: { height: number }) {
  const [measured, setMeasured] = useState(initial && { cellWidth, height: initial.height });
  const measure = useCallback(
    ({ nativeEvent }: LayoutChangeEvent) => {
      const height = Math.round(nativeEvent.layout.height);
      // A cell that is not shown yet has none.
      if (height > 0) setMeasured({ cellWidth, height });
    },
    [cellWidth],
  );
  return { height: measured?.height, isKnown: measured?.cellWidth === cellWidth, measure };
}
