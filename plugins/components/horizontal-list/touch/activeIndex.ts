interface RowMeasures {
  itemsCount: number;
  paddingLeft: number;
  itemWidth: number;
  gutterWidth: number;
}

/** Where each cell of a row begins. */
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

/** The first cell that is whole at the start of the row; none behind the last one. */
export const getActiveIndexByOffset = ({
  currentOffset,
  ...measures
}: RowMeasures & { currentOffset: number }): number | undefined =>
  indexesWithOffset(measures).find(({ offset }) => offset >= currentOffset)?.index;
