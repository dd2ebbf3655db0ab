/*
 * Lays out a feed's entries in rows for touch screens and draws only a range of them. The entries
 * are grouped into rows, useDrawnRows picks the range and supplies the style of the list around
 * it, and each row draws its entries as pressable cells. Reaching the end asks for the next page
 * once the range covers all rows. Much of the code keeps objects the same between renders, so that
 * memoised rows can be skipped.
 */
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { isAndroidPlatform } from "@sunvale/host/platform";
import { WITHOUT_LAYER } from "@sunvale/rendering/cells/layers";
import type { CellRenderer, UIComponentProps } from "@sunvale/rendering/model";
import { useEndReached } from "@sunvale/rendering/screens/touch/useEndReached";
import type { CellTapAction } from "@sunvale/rendering/taps/useCellClick";
import { memo, useInsertionEffect, useMemo, useRef } from "react";
import { type LayoutChangeEvent, StyleSheet, View, type ViewStyle } from "react-native";
import type { ComponentConfiguration } from "../componentConfiguration";
import { rowBounds } from "./rowLook";
import { rowsOf } from "./rowsOf";
import { PressableCell, useOpen } from "./TouchCell";
import { useDrawnRows } from "./useDrawnRows";

interface RowLook {
  columns: number;
  /** How the cells of a row that is not full are aligned. */
  alignment?: ViewStyle["justifyContent"];
  gutterVertical: number;
  /**
   * With a gutter of 20 each cell has 10 on both sides, and the row reaches 10 beyond the box on
   * either side, so the outer cells line up with the box's edges.
   */
  gutterHorizontal: number;
}

/** Half a gutter on either side of each cell makes all cells equally wide, whatever the row's width. */
const rowStyles = ({ columns, alignment, gutterVertical, gutterHorizontal }: RowLook) =>
  StyleSheet.create({
    row: {
      ...rowBounds,
      flexDirection: "row",
      justifyContent: alignment,
      marginHorizontal: -gutterHorizontal / 2,
    },
    below: { marginTop: gutterVertical },
    cell: { ...WITHOUT_LAYER, width: `${100 / columns}%`, paddingHorizontal: gutterHorizontal / 2 },
  });

interface RowProps {
  entries: FeedEntry[];
  index: number;
  columns: number;
  styles: ReturnType<typeof rowStyles>;
  CellRenderer: CellRenderer;
  open: CellTapAction | undefined;
  /** Set for the first row only. */
  onLayout?: (event: LayoutChangeEvent) => void;
}

/** Feeds may repeat an entry. */
const keyOf = ({ id }: FeedEntry, index: number) => `${index}-${id}`;

/**
 * A row is skipped only while all its props are identical. That is why the styles are memoised and
 * the callbacks passed down should be stable too.
 */
const Row = memo(function Row({ entries, index, columns, styles, ...cells }: RowProps) {
  const { CellRenderer: Cell, open, onLayout } = cells;
  return (
    <View onLayout={onLayout} style={[styles.row, index > 0 && styles.below]}>
      {entries.map((entry, column) => {
        // The place in the whole feed: with 3 columns, column 1 of row 2 is entry 7. A short last
        // row does not disturb this, as only full rows precede it.
        const place = index * columns + column;
        return (
          <PressableCell
            CellRenderer={Cell}
            entry={entry}
            index={place}
            key={keyOf(entry, place)}
            open={open}
            style={styles.cell}
          />
        );
      })}
    </View>
  );
});

interface EntryRowsProps extends UIComponentProps, Partial<Pick<RowLook, "columns" | "alignment">> {
  configuration: ComponentConfiguration;
  onContainerLayout?: (event: LayoutChangeEvent) => void;
  /** Called for the first row only. */
  onItemLayout?: (event: LayoutChangeEvent) => void;
}

/**
 * One shared array, because a new empty one on each render would make the rows be computed again.
 */
const NO_ENTRIES: FeedEntry[] = [];
const noop = () => {};

/** Usually the first page of a feed. */
const ENTRIES_DRAWN_FIRST = 24;
const ENTRIES_AT_ONCE = 12;

/**
 * A feed's entries in rows that scroll with the screen. The next page is requested before the viewer reaches the
 * end.
 */
export function EntryRows({ configuration, columns = 1, alignment, ...props }: EntryRowsProps) {
  const { component, componentIndex, orvoPipesData, CellRenderer, loadNextData = noop } = props;
  const { onContainerLayout, onItemLayout } = props;
  const { box, gutterVertical, gutterHorizontal } = configuration;
  const open = useOpen({ component, orvoPipesData });
  const entries = orvoPipesData?.data?.entry ?? NO_ENTRIES;
  // The rows of the last committed render, given to rowsOf along with the new entries.
  const known = useRef<FeedEntry[][]>(undefined);
  const rows = useMemo(() => rowsOf(entries, columns, known.current), [entries, columns]);
  // The ref is written after React has committed, not while rendering, so a render that is thrown
  // away leaves no rows behind.
  useInsertionEffect(() => {
    known.current = rows;
  });

  const list = useRef<View>(null);
  // The hook counts in rows, so the numbers of entries are converted and rounded up: with 5
  // columns, 24 entries become 5 rows and 12 become 3. The index in the listId tells apart
  // components that share an id.
  const { from, to, room } = useDrawnRows(list, {
    listId: `${component.id}-${componentIndex}`,
    count: rows.length,
    columns,
    gutter: gutterVertical,
    drawnFirst: Math.ceil(ENTRIES_DRAWN_FIRST / columns),
    atOnce: Math.ceil(ENTRIES_AT_ONCE / columns),
  });
  const styles = useMemo(
    () => rowStyles({ columns, alignment, gutterVertical, gutterHorizontal }),
    [columns, alignment, gutterVertical, gutterHorizontal],
  );
  useEndReached(list, () => {
    // The end of the list may just be the end of the drawn range. With 10 rows and a range up to
    // 8, two are still to be drawn and no page is requested.
    if (to >= rows.length) loadNextData();
  });
  // Nothing can be drawn without a renderer, but the hooks above have to run all the same.
  if (!CellRenderer) return null;
  return (
    <View onLayout={onContainerLayout} style={box}>
      <View ref={list} removeClippedSubviews={isAndroidPlatform()} style={room}>
        {rows.slice(from, to).map((row, place) => {
          // Counted from the start of the list, not of the range, so a row keeps its key when the
          // range moves and is not mounted again. The gap above a row and the first row's onLayout
          // depend on it too.
          const index = from + place;
          return (
            <Row
              CellRenderer={CellRenderer}
              columns={columns}
              entries={row}
              index={index}
              key={index}
              onLayout={index === 0 ? onItemLayout : undefined}
              open={open}
              styles={styles}
            />
          );
        })}
      </View>
    </View>
  );
}
