import { populateConfigurationValues } from "@sunvale/config/manifest/populate";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { toFiniteNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { CellFocus } from "@sunvale/rendering/focus/CellFocus";
import { FocusableList, type FocusableListHandle } from "@sunvale/rendering/focus/FocusableList";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import { useFirstLayout } from "@sunvale/rendering/layout/useFirstLayout";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { useMemo, useRef, useState } from "react";
import { View } from "react-native";
import { itemLimitForData, usePress } from "../shared/entries";
import { getManifest } from "./manifest";
import { horizontalStyles, type TvRailStyles } from "./styles";

const NOWHERE = {};

/** As many cells as the screen shows. */
const initialCount = ({ screen, cellWidth }: TvRailStyles) =>
  Math.max(2, toFiniteNumberWithDefault(5, Math.ceil(screen.width / cellWidth)));

function Rail(props: UIComponentProps) {
  const { component, orvoPipesData, CellRenderer: Cell, onLoadFinished } = props;
  const theme = useTheme();
  const outer = useReadingOrder(props.parentFocus ?? NOWHERE);
  const [styles] = useState(() =>
    horizontalStyles(
      populateConfigurationValues(getManifest().styles.fields, component.styles ?? {}),
      (key) => Reflect.get(theme, key),
    ),
  );
  const entries = useMemo(
    () => itemLimitForData(orvoPipesData?.data?.entry, component),
    [orvoPipesData, component],
  );
  const press = usePress(component, getManifest);
  const list = useRef<FocusableListHandle>(null);
  return (
    <View onLayout={useFirstLayout(onLoadFinished)} style={[{ flex: 1 }, styles.component]}>
      <FocusableList
        {...outer}
        contentContainerStyle={styles.list}
        data={entries}
        gap={styles.horizontalGutter}
        getItemId={({ id }, index) => `${component.id}--${id}__index:${index}`}
        horizontal
        id={component.id}
        initialNumToRender={initialCount(styles)}
        itemLength={styles.cellWidth}
        keyExtractor={({ id }, index) => `${index}-${id}`}
        loadNextData={props.loadNextData}
        onEndReachedThreshold={0.8}
        onListElementFocus={(_element, { index }) => list.current?.scrollToIndex({ index })}
        onListElementPress={(_element, { item }) => press(item)}
        ref={list}
        renderItem={({ item, focused, parentFocus }) => (
          <View style={{ width: styles.cellWidth }}>
            <CellFocus focused={focused} parentFocus={parentFocus}>
              {(isFocused) =>
                Cell && <Cell item={item} state={isFocused ? "focused" : "default"} />
              }
            </CellFocus>
          </View>
        )}
        windowSize={2}
      />
    </View>
  );
}

export const HorizontalList = OrvoUIComponent({
  Component: Rail,
  options: { skipOnLoadFinished: true },
});
