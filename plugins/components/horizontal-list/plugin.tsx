import { populateConfigurationValues } from "@sunvale/config/manifest/populate";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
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
import { horizontalStyles } from "./styles";

const NOWHERE = {};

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
        horizontal
        id={component.id}
        ItemSeparatorComponent={undefined}
        keyExtractor={({ id }, index) => `${index}-${id}`}
        onListElementFocus={(_element, { index }) =>
          list.current?.scrollToIndex({ index, viewOffset: styles.list.paddingLeft })
        }
        onListElementPress={(_element, { item }) => press(item)}
        ref={list}
        renderItem={({ item, focused, parentFocus }) => (
          <View style={{ width: styles.cellWidth, marginRight: styles.horizontalGutter }}>
            <CellFocus focused={focused} parentFocus={parentFocus}>
              {(isFocused) =>
                Cell && <Cell item={item} state={isFocused ? "focused" : "default"} />
              }
            </CellFocus>
          </View>
        )}
      />
    </View>
  );
}

export const HorizontalList = OrvoUIComponent({
  Component: Rail,
  options: { skipOnLoadFinished: true },
});
