import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { useEndReached } from "@sunvale/rendering/screens/touch/useEndReached";
import { memo, useMemo, useRef } from "react";
import { type LayoutChangeEvent, StyleSheet, View, type ViewStyle } from "react-native";
import type { ComponentConfiguration } from "../componentConfiguration";
import { rowsOf } from "./rowsOf";
import { PressableCell, useOpen } from "./TouchCell";

type OnLayout = (event: LayoutChangeEvent) => void;

interface EntryRowsProps extends UIComponentProps {
  configuration: ComponentConfiguration;
  columns?: number;
  /** Where the cells of a row that is not full stand. */
  alignment?: ViewStyle["justifyContent"];
  onContainerLayout?: OnLayout;
  /** Told for the first cell. */
  onItemLayout?: OnLayout;
}

interface RowProps
  extends Pick<EntryRowsProps, "CellRenderer" | "alignment" | "onItemLayout">,
    Pick<Parameters<typeof PressableCell>[0], "open"> {
  entries: FeedEntry[];
  first: number;
  columns: number;
  gutterVertical: number;
  gutterHorizontal: number;
}

/** Feeds may repeat an entry. */
const keyOf = ({ id }: FeedEntry, index: number) => `${index}-${id}`;

/** Each cell has half a gutter on either side, so that all are a fixed share of the row, however wide it is. */
const Row = memo(function Row({ entries, first, columns, alignment, ...row }: RowProps) {
  const { CellRenderer, open, onItemLayout, gutterHorizontal, gutterVertical } = row;
  const styles = useMemo(
    () =>
      StyleSheet.create({
        row: {
          flexDirection: "row",
          justifyContent: alignment,
          marginHorizontal: -gutterHorizontal / 2,
          marginTop: first > 0 ? gutterVertical : 0,
        },
        place: { width: `${100 / columns}%`, paddingHorizontal: gutterHorizontal / 2 },
        cell: { flexGrow: 1 },
      }),
    [alignment, gutterHorizontal, gutterVertical, columns, first],
  );
  if (!CellRenderer) return null;
  return (
    <View style={styles.row}>
      {entries.map((entry, column) => (
        <View
          key={keyOf(entry, first + column)}
          onLayout={first + column === 0 ? onItemLayout : undefined}
          style={styles.place}
        >
          <PressableCell
            CellRenderer={CellRenderer}
            entry={entry}
            index={first + column}
            open={open}
            style={styles.cell}
          />
        </View>
      ))}
    </View>
  );
});

const NO_ENTRIES: FeedEntry[] = [];
const noop = () => {};

/** A feed's entries in rows that the screen scrolls. Its next page comes before the viewer sees their end. */
export function EntryRows({
  component,
  orvoPipesData,
  CellRenderer,
  loadNextData = noop,
  configuration,
  columns = 1,
  alignment,
  onContainerLayout,
  onItemLayout,
}: EntryRowsProps) {
  const container = useRef<View>(null);
  useEndReached(container, loadNextData);
  const open = useOpen({ component, orvoPipesData });
  const entries = orvoPipesData?.data?.entry ?? NO_ENTRIES;
  const shown = useRef<FeedEntry[][]>(undefined);
  const rows = useMemo(() => rowsOf(entries, columns, shown.current), [entries, columns]);
  shown.current = rows;
  return (
    <View onLayout={onContainerLayout} ref={container} style={configuration.box}>
      {rows.map((row, index) => (
        <Row
          alignment={alignment}
          CellRenderer={CellRenderer}
          columns={columns}
          entries={row}
          first={index * columns}
          gutterHorizontal={configuration.gutterHorizontal}
          gutterVertical={configuration.gutterVertical}
          // biome-ignore lint/suspicious/noArrayIndexKey: a row is its place, entries may come twice
          key={index}
          onItemLayout={onItemLayout}
          open={open}
        />
      ))}
    </View>
  );
}
