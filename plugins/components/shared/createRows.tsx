import type { FeedEntry } from "@sunvale/foundation/model";
import { useCellResolver } from "@sunvale/rendering/cells/useCellResolver";
import { CellFocus } from "@sunvale/rendering/focus/CellFocus";
import { FocusableList } from "@sunvale/rendering/focus/FocusableList";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import { MeasuredBox } from "@sunvale/rendering/layout/MeasuredBox";
import { useFirstLayout } from "@sunvale/rendering/layout/useFirstLayout";
import type { CellRenderer, FocusNeighbours, UIComponentProps } from "@sunvale/rendering/model";
import { memo, useMemo } from "react";
import { View, type ViewStyle } from "react-native";
import {
  boxStyle,
  type ComponentConfiguration,
  type ComponentManifest,
} from "./componentConfiguration";
import { itemLimitForData, usePress } from "./entries";
import { useRowFocus } from "./useRowFocus";

const NOWHERE = {};
const noop = () => {};

export interface RowsOptions {
  getManifest: () => ComponentManifest;
  useConfiguration: () => ComponentConfiguration;
  columnsOf: (configuration: ComponentConfiguration) => number;
  /** How many entries before the end the next page is asked for. */
  lookaheadOf: (columns: number) => number;
  /** Draws so many entries at most, whatever the component's own limit. */
  itemLimit?: number;
  listId: (componentId: string) => string;
  keyOf: (entry: FeedEntry, index: number) => string;
  /** Where the cells of a row that is not full stand. */
  alignmentOf?: (configuration: ComponentConfiguration) => ViewStyle["justifyContent"];
}

interface RowCellProps {
  CellRenderer: CellRenderer;
  item: FeedEntry;
  index: number;
  width: number;
  marginLeft: number;
  marginBottom: number;
  focused: boolean;
  parentFocus: FocusNeighbours;
  onHeight: (index: number, height: number) => void;
}

const RowCell = memo(function RowCell({
  CellRenderer: Cell,
  item,
  index,
  width,
  marginLeft,
  marginBottom,
  focused,
  parentFocus,
  onHeight,
}: RowCellProps) {
  return (
    <View
      onLayout={({ nativeEvent }) => onHeight(index, nativeEvent.layout.height)}
      style={{ flex: 1, width, maxWidth: width, marginLeft, marginBottom }}
    >
      <CellFocus focused={focused} parentFocus={parentFocus}>
        {(isFocused) => (
          <Cell item={item} parentFocus={parentFocus} state={isFocused ? "focused" : "default"} />
        )}
      </CellFocus>
    </View>
  );
});

export const isFirstColumn = ({
  index,
  numberOfColumns,
}: {
  index: number;
  numberOfColumns: number;
}) => index % numberOfColumns === 0;

export const isLastRow = ({
  index,
  numberOfColumns,
  totalCount,
}: {
  index: number;
  numberOfColumns: number;
  totalCount: number;
}) => index >= totalCount - (totalCount % numberOfColumns || numberOfColumns);

/** A feed's entries in rows of one or more cells. The screen scrolls, the rows never do. */
export function createRows({
  getManifest,
  useConfiguration,
  columnsOf,
  lookaheadOf,
  itemLimit,
  listId,
  keyOf,
  alignmentOf,
}: RowsOptions) {
  function Rows({ cellWidth, ...props }: UIComponentProps & { cellWidth: number }) {
    const { component, orvoPipesData, onLoadFinished, scrollRiverByOffset, focused } = props;
    const configuration = useConfiguration();
    const columns = columnsOf(configuration);
    const gutter = configuration.component_gutter_vertical;
    const outer = useReadingOrder(props.parentFocus ?? NOWHERE);
    const entries = orvoPipesData?.data?.entry;
    const shown = useMemo(
      () => itemLimitForData(entries, itemLimit ? { rules: { item_limit: itemLimit } } : component),
      [entries, component],
    );
    const sized = useMemo(
      () => ({ ...component, styles: { ...component.styles, cell_width: cellWidth } }),
      [component, cellWidth],
    );
    const Cell = useCellResolver({ component: sized });
    const press = usePress(component, getManifest);
    const { onFocus, onRowLayout } = useRowFocus({
      component,
      scrollRiverByOffset,
      count: entries?.length ?? 0,
      columns,
      gutter,
      lookahead: lookaheadOf(columns),
      loadNextData: props.loadNextData ?? noop,
    });
    return (
      <View onLayout={useFirstLayout(onLoadFinished)} style={{ flex: 1, width: "100%" }}>
        <FocusableList
          {...outer}
          columnWrapperStyle={
            columns > 1 ? { justifyContent: alignmentOf?.(configuration) } : undefined
          }
          data={shown}
          extraChildrenData={props.feedUrl}
          focused={focused}
          id={listId(component.id)}
          keyExtractor={keyOf}
          numColumns={columns}
          onListElementFocus={(_element, { index }, options) => onFocus(index, options)}
          onListElementPress={(_element, { item }) => press(item)}
          renderItem={({ item, index, focused: isFocused, parentFocus }) => (
            <RowCell
              CellRenderer={Cell}
              focused={isFocused}
              index={index}
              item={item}
              marginBottom={
                isLastRow({ index, numberOfColumns: columns, totalCount: shown.length })
                  ? 0
                  : gutter
              }
              marginLeft={
                isFirstColumn({ index, numberOfColumns: columns })
                  ? 0
                  : configuration.component_gutter_horizontal
              }
              onHeight={onRowLayout}
              parentFocus={parentFocus}
              width={cellWidth}
            />
          )}
        />
      </View>
    );
  }

  return function RowsLayout(props: UIComponentProps) {
    const configuration = useConfiguration();
    const columns = columnsOf(configuration);
    const taken =
      configuration.component_padding_left +
      configuration.component_padding_right +
      configuration.component_gutter_horizontal * (columns - 1);
    return (
      <MeasuredBox style={boxStyle(configuration)}>
        {(width) => <Rows {...props} cellWidth={Math.max(0, width - taken) / columns} />}
      </MeasuredBox>
    );
  };
}
