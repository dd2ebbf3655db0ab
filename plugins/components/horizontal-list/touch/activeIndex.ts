import { useRef } from "react";

interface RowMeasures {
  itemsCount: number;
  paddingLeft: number;
  itemWidth: number;
  gutterWidth: number;
}

export const indexesWithOffset = ({
  itemsCount,
  paddingLeft,
  itemWidth,
  gutterWidth,
}: RowMeasures) =>
  Array.from({ length: itemsCount }, (_, index) => ({
    index,
    offset: paddingLeft + index * (itemWidth + gutterWidth),
  }));

/** The first cell that is completely visible; undefined behind the last one. */
export const getActiveIndexByOffset = ({
  currentOffset,
  ...measures
}: RowMeasures & { currentOffset: number }): number | undefined =>
  indexesWithOffset(measures).find(({ offset }) => offset >= currentOffset)?.index;

/** Passes the first visible cell to the dots without drawing the rail again. */
export function useActiveIndex(measures: RowMeasures) {
  const indicate = useRef<(index: number) => void>(null);
  const follow = (currentOffset: number) => {
    const index = getActiveIndexByOffset({ ...measures, currentOffset });
    if (index !== undefined) indicate.current?.(index);
  };
  return { indicate, follow };
}
