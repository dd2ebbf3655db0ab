import type { NavigationItem } from "@sunvale/foundation/navigation/model";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toBooleanWithDefaultTrue } from "@sunvale/foundation/values/booleans";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { OrvoUIComponent } from "@sunvale/rendering/screens/OrvoUIComponent";
import { View } from "react-native";
import { useComponentConfiguration } from "../../components/shared/componentConfiguration";
import { PressableCell } from "../../components/shared/touch/TouchCell";
import { useReportDrawn } from "../../components/shared/touch/useReportDrawn";
import { getManifest } from "./manifest";

/** A screen of the layout has its type as a text. */
const isEntry = (item: NavigationItem | FeedEntry | null): item is FeedEntry =>
  Boolean(item) && typeof item?.type !== "string";

/** The film is playing already: touching it only shows that it is felt. */
const onlyLookPressed = () => {};

function Details({ component, CellRenderer, onLoadFinished }: UIComponentProps) {
  const { item } = useNavigation().videoModalState;
  const { box } = useComponentConfiguration(component, getManifest);
  useReportDrawn(onLoadFinished);
  if (!isEntry(item) || !CellRenderer) return null;
  const isSelectable = toBooleanWithDefaultTrue(component.rules?.component_cells_selectable);
  return (
    <View style={box}>
      <PressableCell
        CellRenderer={CellRenderer}
        entry={item}
        key={String(item.id)}
        open={isSelectable ? onlyLookPressed : undefined}
      />
    </View>
  );
}

/** The film that plays above the screens, as one cell. */
export const VideoDetails = OrvoUIComponent({
  Component: Details,
  options: { allowsEmptyDataSource: true },
});
