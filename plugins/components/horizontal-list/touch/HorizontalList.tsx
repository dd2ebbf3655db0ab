import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { useIsRTL } from "@sunvale/foundation/localization/rightToLeft";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { useKeptPlace } from "@sunvale/rendering/screens/touch/keptPlaces";
import { memo, useCallback, useEffect, useRef, useState } from "react";
import { View } from "react-native";
import { TouchCell } from "../../shared/touch/TouchCell";
import { RailIndicator } from "../RailIndicator";
import { getActiveIndexByOffset } from "./activeIndex";
import { CellRow } from "./CellRow";
import { getCellWidth, getConfig, getStyles, keysMap } from "./styles";

const NO_ENTRIES: FeedEntry[] = [];
const keyOf = ({ id }: FeedEntry, index: number) => `${index}-${id}`;

/** Cells may come a moment after the row. */
const SETTLING_TIME = 100;

/** A rail keeps the look that it was first drawn with. */
function useRailStyles(props: UIComponentProps) {
  const theme = useTheme();
  return useState(() => getStyles(getConfig(keysMap, "styles", props) ?? {}, theme))[0];
}

function useLoadReport({ onLoadFinished }: UIComponentProps) {
  const report = useRef(onLoadFinished);
  report.current = onLoadFinished;
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return useCallback(({ elapsedTimeInMs }: { elapsedTimeInMs: number }) => {
    timer.current = setTimeout(() => report.current?.(), elapsedTimeInMs + SETTLING_TIME);
  }, []);
}

/** One row of cells that follows the thumb. */
export function HorizontalListComponent(props: UIComponentProps) {
  const { component, CellRenderer, orvoPipesData, loadNextData, componentIndex } = props;
  const styles = useRailStyles(props);
  const isRTL = useIsRTL();
  const { width: screenWidth } = useDimensions("screen", { fullDimensions: true });
  const cellWidth = getCellWidth(styles, screenWidth);
  const { horizontalGutter, list, indicator } = styles;
  const step = cellWidth + horizontalGutter;
  const entries = orvoPipesData?.data?.entry ?? NO_ENTRIES;
  const { place, keep } = useKeptPlace(`${component.id}-${componentIndex}`);
  const indicate = useRef<(index: number) => void>(null);

  const drawCell = useCallback(
    (entry: FeedEntry) =>
      CellRenderer ? (
        <TouchCell
          CellRenderer={CellRenderer}
          component={component}
          entry={entry}
          orvoPipesData={orvoPipesData}
          style={{ flex: 1, width: cellWidth, maxWidth: cellWidth }}
        />
      ) : (
        <View />
      ),
    [CellRenderer, component, orvoPipesData, cellWidth],
  );
  return (
    <View style={styles.container}>
      <CellRow
        contentStyle={list}
        gutter={horizontalGutter}
        initialOffset={place && place.offset * step}
        items={entries}
        itemWidth={cellWidth}
        keyExtractor={keyOf}
        onEndReached={isRTL ? undefined : loadNextData}
        onLoad={useLoadReport(props)}
        onMomentumScrollEnd={(currentOffset) => {
          const index = getActiveIndexByOffset({
            currentOffset,
            itemsCount: entries.length,
            paddingLeft: list.paddingLeft,
            itemWidth: cellWidth,
            gutterWidth: horizontalGutter,
          });
          if (index !== undefined) indicate.current?.(index);
        }}
        onScroll={(offset) => keep({ offset: offset / step, items: entries.length })}
        renderItem={drawCell}
        snapToAlignment={styles.snapSwitch ? styles.snapToAlignment : undefined}
        viewWidth={screenWidth}
      />
      {indicator.toggled && (
        <RailIndicator configuration={indicator} itemsCount={entries.length} ref={indicate} />
      )}
    </View>
  );
}

export const HorizontalList = memo(HorizontalListComponent);
