import type { ConfigurationValues } from "@sunvale/config/formats";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useCellResolver } from "@sunvale/rendering/cells/useCellResolver";
import { FocusableList } from "@sunvale/rendering/focus/FocusableList";
import { FRAMES } from "@sunvale/rendering/focus/frames";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { MeasuredBox } from "@sunvale/rendering/views/MeasuredBox";
import { useFirstLayout } from "@sunvale/rendering/views/useFirstLayout";
import { useMemo } from "react";
import { View, type ViewStyle } from "react-native";
import {
  type ComponentConfiguration,
  type ComponentManifest,
  useComponentConfiguration,
} from "./componentConfiguration";
import { itemLimitForData, usePress } from "./entries";
import { RowCell } from "./RowCell";
import { isFirstColumn, isLastRow } from "./rowGeometry";
import { useRowFocus } from "./useRowFocus";

const NOWHERE = {};

/** On Apple TV a cell with buttons would otherwise take the room of the columns that a short row leaves empty. */
const IN_COLUMN = { frameStyle: FRAMES.beside };

/** Feeds may repeat an entry. */
const keyOf = ({ id }: FeedEntry, index: number) => `${id}_index:${index}`;

interface RowsOptions {
  getManifest: () => ComponentManifest;
  columnsOf: (styles: ConfigurationValues) => number;
  /** How many entries before the end the next page is asked for. */
  lookaheadOf: (columns: number) => number;
  /** The greatest number of entries, whatever the component's own limit. */
  itemLimit?: number;
  listId: (componentId: string) => string;
  /** How the cells of a row that is not full are aligned. */
  alignmentOf?: (styles: ConfigurationValues) => ViewStyle["justifyContent"];
  /** How many rows are drawn at first, and how much is kept around the visible ones; without it all rows are drawn. */
  drawing?: { initialNumToRender: number; windowSize: number };
}

interface RowsProps extends UIComponentProps {
  rows: RowsOptions;
  configuration: ComponentConfiguration;
  columns: number;
  cellWidth: number;
}

function Rows({ rows, configuration, columns, cellWidth, ...props }: RowsProps) {
  const { component, orvoPipesData, scrollRiverByOffset, loadNextData } = props;
  const { values, gutterVertical, gutterHorizontal } = configuration;
  const outer = useReadingOrder(props.parentFocus ?? NOWHERE);
  const entries = orvoPipesData?.data?.entry;
  const shown = useMemo(
    () => itemLimitForData(entries, rows.itemLimit ?? component.rules?.item_limit),
    [entries, component, rows],
  );
  const sized = useMemo(() => {
    const { cell_width: _, ...styles } = component.styles ?? {};
    // Cells take the first width of the record, which may also hold that of a rail.
    return { ...component, styles: { cell_width: cellWidth, ...styles } };
  }, [component, cellWidth]);
  const CellRenderer = useCellResolver({ component: sized });
  const press = usePress(component, rows.getManifest);
  const { onFocus, onRowLayout } = useRowFocus({
    component,
    scrollRiverByOffset,
    loadNextData,
    count: entries?.length ?? 0,
    columns,
    gutter: gutterVertical,
    lookahead: rows.lookaheadOf(columns),
    canGrow: rows.itemLimit === undefined || Boolean(props.inGroup),
  });
  const alignment = { justifyContent: rows.alignmentOf?.(values) };
  return (
    <View onLayout={useFirstLayout(props.onLoadFinished)} style={{ flex: 1, width: "100%" }}>
      <FocusableList
        {...outer}
        {...rows.drawing}
        columnWrapperStyle={columns > 1 ? alignment : undefined}
        data={shown}
        extraChildrenData={props.feedUrl}
        focusableItemProps={columns > 1 ? IN_COLUMN : undefined}
        focused={props.focused}
        getItemId={({ id }, index) => `${rows.listId(component.id)}--${id}__index:${index}`}
        id={rows.listId(component.id)}
        keyExtractor={keyOf}
        numColumns={columns}
        onListElementFocus={(_element, { index }, move) => onFocus(index, move)}
        onListElementPress={(_element, { item }) => press(item)}
        renderItem={({ item, index, focused, parentFocus }) => {
          const place = { index, numberOfColumns: columns, totalCount: shown.length };
          return (
            <RowCell
              CellRenderer={CellRenderer}
              focused={focused}
              index={index}
              item={item}
              marginBottom={isLastRow(place) ? 0 : gutterVertical}
              marginLeft={isFirstColumn(place) ? 0 : gutterHorizontal}
              onHeight={onRowLayout}
              parentFocus={parentFocus}
              width={cellWidth}
            />
          );
        }}
      />
    </View>
  );
}

/** A feed's entries in rows of one or more cells. The screen scrolls, the rows never do. */
export const createRows = (rows: RowsOptions) =>
  function RowsLayout(props: UIComponentProps) {
    const configuration = useComponentConfiguration(props.component, rows.getManifest);
    const { values, box, gutterHorizontal } = configuration;
    const columns = rows.columnsOf(values);
    const taken = box.paddingLeft + box.paddingRight + gutterHorizontal * (columns - 1);
    return (
      <MeasuredBox style={box}>
        {(width) => (
          <Rows
            {...props}
            cellWidth={Math.max(0, width - taken) / columns}
            columns={columns}
            configuration={configuration}
            rows={rows}
          />
        )}
      </MeasuredBox>
    );
  };
