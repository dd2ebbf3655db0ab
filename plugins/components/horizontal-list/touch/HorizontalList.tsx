import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { ScreenLayoutContext } from "@sunvale/rendering/screens/screenLayoutContext";
import { useKeptPlace } from "@sunvale/rendering/screens/touch/keptPlaces";
import { memo, useCallback, useContext, useLayoutEffect, useMemo, useState } from "react";
import { StyleSheet, View } from "react-native";
import { PressableCell, useOpen } from "../../shared/touch/TouchCell";
import { RailIndicator } from "../RailIndicator";
import { useActiveIndex } from "./activeIndex";
import { CellRow } from "./CellRow";
import { MeasureCellDimensions } from "./MeasureCellDimensions";
import { getCellWidth, getConfig, getStyles, keysMap } from "./styles";
import { useCellHeight } from "./useCellHeight";
import { useLoadReport } from "./useLoadReport";

interface HorizontalListProps extends UIComponentProps {
  /** The size of a cell, where it is known before one is drawn. */
  defaultMeasurements?: { width: number; height: number };
}

const NO_ENTRIES: FeedEntry[] = [];
const keyOf = ({ id }: FeedEntry, index: number) => `${index}-${id}`;

/** Later changes of the styles do not change a rail that is drawn already. */
function useRailStyles(props: UIComponentProps) {
  const theme = useTheme();
  return useState(() => getStyles(getConfig(keysMap, "styles", props) ?? {}, theme))[0];
}

/** The screen's width without the part that a notch covers on a turned phone. */
function useVisibleWidth(): number {
  const { width } = useDimensions("screen", { fullDimensions: true });
  const { componentAvailableWidth } = useContext(ScreenLayoutContext);
  return Math.min(width, componentAvailableWidth || width);
}

/** A function that draws one entry. It stays the same when the feed gets longer, so that no cell is drawn again. */
function useCells({ component, orvoPipesData, CellRenderer }: UIComponentProps, width: number) {
  const open = useOpen({ component, orvoPipesData });
  const { cell } = useMemo(
    () => StyleSheet.create({ cell: { width, maxWidth: width, flexGrow: 1 } }),
    [width],
  );
  return useCallback(
    (entry: FeedEntry) =>
      CellRenderer ? (
        <PressableCell CellRenderer={CellRenderer} entry={entry} open={open} style={cell} />
      ) : (
        <View style={cell} />
      ),
    [CellRenderer, open, cell],
  );
}

/** One row of cells that scrolls by touch. */
export function HorizontalListComponent(props: HorizontalListProps) {
  const { component, CellRenderer, orvoPipesData, loadNextData } = props;
  const styles = useRailStyles(props);
  const { list, horizontalGutter, indicator } = styles;
  const isRTL = useIsRTL();
  const screenWidth = useVisibleWidth();
  const entries = orvoPipesData?.data?.entry ?? NO_ENTRIES;
  const cellWidth = getCellWidth(styles, screenWidth);
  const step = cellWidth + horizontalGutter;

  const cell = useCellHeight(cellWidth, props.defaultMeasurements);
  const { indicate, follow } = useActiveIndex({
    itemsCount: entries.length,
    paddingLeft: list.paddingLeft,
    itemWidth: cellWidth,
    gutterWidth: horizontalGutter,
  });
  // The place is stored in cells, not pixels: their width changes when the device is turned.
  const { place, keep } = useKeptPlace([props.groupId, props.componentIndex, component.id].join());
  const initialOffset = (place?.offset ?? 0) * step;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the first offset is needed
  useLayoutEffect(() => follow(initialOffset), []);

  const renderItem = useCells(props, cellWidth);
  const onLoad = useLoadReport(props);
  return (
    <View style={styles.container}>
      {(!isRTL || cell.height !== undefined) && (
        <CellRow
          contentStyle={list}
          gutter={horizontalGutter}
          initialOffset={initialOffset}
          minItemHeight={isRTL ? cell.height : undefined}
          items={entries}
          itemWidth={cellWidth}
          keyExtractor={keyOf}
          onEndReached={isRTL ? undefined : loadNextData}
          onLoad={onLoad}
          onMomentumScrollEnd={follow}
          onScroll={(offset) => keep({ offset: offset / step, items: entries.length })}
          renderItem={renderItem}
          snapToAlignment={styles.snapSwitch ? styles.snapToAlignment : undefined}
          viewWidth={screenWidth}
        />
      )}
      {indicator.toggled && (
        <RailIndicator configuration={indicator} itemsCount={entries.length} ref={indicate} />
      )}
      {isRTL && !cell.isKnown && CellRenderer && (
        <MeasureCellDimensions
          Component={CellRenderer}
          item={entries[0]}
          maxWidth={cellWidth}
          onMeasureLayout={cell.measure}
        />
      )}
    </View>
  );
}

export const HorizontalList = memo(HorizontalListComponent);
