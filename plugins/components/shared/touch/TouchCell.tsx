import type { UIComponentRecord } from "@sunvale/config/formats";
import type { FeedEntry, OrvoPipesData } from "@sunvale/foundation/pipes/model";
import { toBooleanWithDefaultTrue } from "@sunvale/foundation/values/booleans";
import type { CellRenderer } from "@sunvale/rendering/model";
import { useCellClick } from "@sunvale/rendering/taps/useCellClick";
import { memo, useState } from "react";
import { type StyleProp, TouchableOpacity, type ViewStyle } from "react-native";

interface TouchCellProps {
  entry: FeedEntry;
  component: UIComponentRecord;
  CellRenderer: CellRenderer;
  /** Where the entry stands in its feed, for components that report it. */
  index?: number;
  orvoPipesData?: OrvoPipesData;
  style?: StyleProp<ViewStyle>;
}

/** One entry of a component on phones: it looks focused for as long as a finger is on it, and a tap opens it. */
export const TouchCell = memo(function TouchCell({
  entry,
  component,
  CellRenderer: Cell,
  index,
  orvoPipesData,
  style,
}: TouchCellProps) {
  const [isPressed, setIsPressed] = useState(false);
  const open = useCellClick({ item: entry, component, index, orvoPipesData });
  return (
    <TouchableOpacity
      accessible={false}
      activeOpacity={1}
      disabled={!toBooleanWithDefaultTrue(component.rules?.component_cells_selectable)}
      onPress={() => open(entry)}
      onPressIn={() => setIsPressed(true)}
      onPressOut={() => setIsPressed(false)}
      style={style}
      testID={String(entry.id)}
    >
      <Cell item={entry} state={isPressed ? "focused" : "default"} />
    </TouchableOpacity>
  );
});
