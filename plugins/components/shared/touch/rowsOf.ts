/** Divides entries into rows. A row with the same entries as before keeps its array, so that it is not drawn again. */
export function rowsOf<Entry>(
  entries: readonly Entry[],
  columns: number,
  before: readonly Entry[][] = [],
): Entry[][] {
  return Array.from({ length: Math.ceil(entries.length / columns) }, (_, index) => {
    const row = entries.slice(index * columns, (index + 1) * columns);
    const known = before[index];
    const isSame = known?.length === row.length && known.every((entry, at) => entry === row[at]);
    return isSame ? known : row;
  });
}
