import type { UIComponentRecord } from "@sunvale/config/formats";
import { populateConfigurationValues } from "@sunvale/config/values/populate";
import { itemLimit } from "@sunvale/foundation/pipes/componentRules";
import type { FeedEntry, OrvoPipesData } from "@sunvale/foundation/pipes/model";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { toBooleanWithDefaultTrue } from "@sunvale/foundation/values/booleans";
import { useCellResolver } from "@sunvale/rendering/cells/useCellResolver";
import { CellFocus } from "@sunvale/rendering/focus/CellFocus";
import {
  FocusableList,
  type FocusableListHandle,
  type FocusableListItemProps,
} from "@sunvale/rendering/focus/FocusableList";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { useFirstLayout } from "@sunvale/rendering/views/useFirstLayout";
import { memo, useCallback, useLayoutEffect, useMemo, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import { usePress } from "../shared/entries";
import { getManifest } from "./manifest";
import { RailIndicator } from "./RailIndicator";
import { cellsAtFirst, limitEntries } from "./railRules";
import { horizontalStyles } from "./styles";

const NOWHERE = {};
const FILL = { flex: 1 };

/** Later changes of the styles do not change a rail that is drawn already. */
function useRailStyles({ styles }: UIComponentRecord) {
  const theme = useTheme();
  return useState(() =>
    horizontalStyles(populateConfigurationValues(getManifest().styles.fields, styles), theme),
  )[0];
}

/** Cells take their width from the component's styles, so the default is written there when it is unset. */
const withCellWidth = (component: UIComponentRecord, horizontal_list_cell_width: number) => ({
  ...component,
  styles: { ...component.styles, horizontal_list_cell_width },
});

function useEntries({ rules }: UIComponentRecord, feed: OrvoPipesData | undefined) {
  const limit = rules?.item_limit;
  return useMemo(() => limitEntries(feed?.data?.entry, limit), [feed, limit]);
}

/** Makes the focus skip a rail whose cells are configured as not focusable. */
function useIsFocusable({ component, setIsFocusable }: UIComponentProps) {
  const isFocusable = toBooleanWithDefaultTrue(component.rules?.component_cells_focusable);
  useLayoutEffect(() => setIsFocusable?.(isFocusable), [isFocusable, setIsFocusable]);
}

/** One row of cells for the remote; it scrolls so that the focused cell is the first one. */
export const HorizontalList = memo(function HorizontalList(props: UIComponentProps) {
  const { component, orvoPipesData, onLoadFinished, loadNextData } = props;
  const outer = useReadingOrder(props.parentFocus ?? NOWHERE);
  const styles = useRailStyles(component);
  const { cellWidth, extraOffset, horizontalGutter } = styles;
  const Cell = useCellResolver({ component: withCellWidth(component, cellWidth) });
  const entries = useEntries(component, orvoPipesData);
  const press = usePress(component, getManifest);
  const list = useRef<FocusableListHandle>(null);
  const indicate = useRef<(index: number) => void>(null);
  const canGrow = orvoPipesData?.data?.next && entries.length !== itemLimit(component);
  useIsFocusable(props);

  const places = useMemo(() => {
    // Cells fill the space that they are given, so their width needs both limits.
    const first = { minWidth: cellWidth, maxWidth: cellWidth };
    return StyleSheet.create({ first, next: { ...first, marginLeft: horizontalGutter } });
  }, [cellWidth, horizontalGutter]);
  const drawCell = useCallback(
    ({ item, index, focused, parentFocus }: FocusableListItemProps<FeedEntry>) => (
      <CellFocus focused={focused} parentFocus={parentFocus}>
        {(isFocused) => (
          <Cell
            item={item}
            state={isFocused ? "focused" : "default"}
            style={index === 0 ? places.first : places.next}
          />
        )}
      </CellFocus>
    ),
    [Cell, places],
  );
  return (
    <View onLayout={useFirstLayout(onLoadFinished)} style={[FILL, styles.component]}>
      <FocusableList
        {...outer}
        contentContainerStyle={styles.list}
        data={entries}
        focused={props.focused}
        gap={horizontalGutter}
        getItemId={({ id }, index) => `${component.id}--${id}__index:${index}`}
        horizontal
        id={component.id}
        initialNumToRender={cellsAtFirst(styles)}
        itemLength={cellWidth}
        keyExtractor={({ id }, index) => `${index}-${id}`}
        loadNextData={loadNextData}
        onEndReachedThreshold={0.8}
        onListElementFocus={(_element, { index }) => {
          indicate.current?.(index);
          // The list reports its end only once, and never if its first page is short.
          if (canGrow && index === entries.length - 1) loadNextData?.();
          list.current?.scrollToIndex({ index, viewOffset: index === 0 ? 0 : -extraOffset });
        }}
        onListElementPress={(_element, { item }) => press(item)}
        ref={list}
        renderItem={drawCell}
        windowSize={2}
      />
      {styles.indicator.toggled && (
        <RailIndicator
          configuration={styles.indicator}
          itemsCount={entries.length}
          ref={indicate}
        />
      )}
    </View>
  );
});
