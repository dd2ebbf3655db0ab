/** Cuts entries into rows. Those that hold the same as before stay the same, so that they are not drawn again. */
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
