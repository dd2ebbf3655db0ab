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

/** Tells an entry from a screen of the layout, whose type is a text. */
const isEntry = (item: NavigationItem | FeedEntry | null): item is FeedEntry =>
  Boolean(item) && typeof item?.type !== "string";

/** A touch only highlights the cell, since its film is playing already. */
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

/** One cell for the film that is playing in the modal player. */
export const VideoDetails = OrvoUIComponent({
  Component: Details,
  options: { allowsEmptyDataSource: true },
});
