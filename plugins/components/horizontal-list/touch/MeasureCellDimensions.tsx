/*
 * Draws an entry with overlong texts in a hidden portal of the rail's cell width, and passes the
 * layout event to the caller, which reads the height from it.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { CellRenderer } from "@sunvale/rendering/model";
import { memo, useMemo } from "react";
import type { LayoutChangeEvent } from "react-native";
import { MeasurementsPortal } from "./MeasurementsPortal";

interface MeasureCellDimensionsProps {
  onMeasureLayout: (event: LayoutChangeEvent) => void;
  Component: CellRenderer;
  maxWidth: number;
  item: FeedEntry | undefined;
}

const LONG_TEXT = "A".repeat(255);

/** Measures the greatest height of a cell by drawing one invisibly with the longest texts. */
export const MeasureCellDimensions = memo(function MeasureCellDimensions({
  onMeasureLayout,
  Component,
  maxWidth,
  item,
}: MeasureCellDimensionsProps) {
  // Without an item the spread adds nothing, so the cell gets just the two texts.
  const longest = useMemo(() => ({ ...item, title: LONG_TEXT, subtitle: LONG_TEXT }), [item]);
  return (
    <MeasurementsPortal width={maxWidth} onLayout={onMeasureLayout}>
      <Component item={longest} state="focused" />
    </MeasurementsPortal>
  );
});
