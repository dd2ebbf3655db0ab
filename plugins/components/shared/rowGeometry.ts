interface Place {
  index: number;
  numberOfColumns: number;
}

export const getRowIndex = ({ index, numberOfColumns }: Place) =>
  Math.floor(index / numberOfColumns);

export const isFirstColumn = ({ index, numberOfColumns }: Place) => index % numberOfColumns === 0;

export const isLastRow = ({ index, numberOfColumns, totalCount }: Place & { totalCount: number }) =>
  index >= totalCount - (totalCount % numberOfColumns || numberOfColumns);

/**
 * The distance from the component's top to a row; undefined until a row has been measured. While an arrow key is
 * held, the focus passes rows that are not measured yet: those count as high as the row above them.
 */
export function rowOffset(
  heights: readonly (number | undefined)[],
  row: number,
  { gutter, headerOffset }: { gutter: number; headerOffset: number },
): number | undefined {
  let offset = row === 0 ? 0 : headerOffset;
  let height = heights.find(Boolean);
  for (let above = 0; above < row; above += 1) {
    height = heights[above] ?? height;
    if (!height) return undefined;
    offset += height + gutter;
  }
  return Math.round(offset);
}
