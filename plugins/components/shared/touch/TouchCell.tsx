import type { UIComponentRecord } from "@sunvale/config/formats";
import type { FeedEntry, OrvoPipesData } from "@sunvale/foundation/pipes/model";
import { toBooleanWithDefaultTrue } from "@sunvale/foundation/values/booleans";
import type { CellRenderer } from "@sunvale/rendering/model";
import { type CellTapAction, useCellClick } from "@sunvale/rendering/taps/useCellClick";
import { PartBoundary } from "@sunvale/rendering/views/PartBoundary";
import { memo, useState } from "react";
import { type StyleProp, TouchableOpacity, type ViewStyle } from "react-native";

interface PressableCellProps {
  entry: FeedEntry;
  CellRenderer: CellRenderer;
  /** The entry's index in its feed, for components that report it. */
  index?: number | null;
  style?: StyleProp<ViewStyle>;
  /** Undefined when taps do nothing. */
  open: CellTapAction | undefined;
}

/**
 * One entry of a component on phones, drawn as focused while it is touched. All entries share one tap action, so
 * that none is drawn again when the feed grows.
 */
export const PressableCell = memo(function PressableCell({
  entry,
  CellRenderer: Cell,
  index = null,
  open,
  style,
}: PressableCellProps) {
  const [isPressed, setIsPressed] = useState(false);
  return (
    <TouchableOpacity
      accessible={false}
      activeOpacity={1}
      disabled={!open}
      onPress={() => open?.(entry, { item: entry, index })}
      onPressIn={() => setIsPressed(true)}
      onPressOut={() => setIsPressed(false)}
      style={style}
      testID={String(entry.id)}
    >
      <PartBoundary drawnFrom={[entry]}>
        <Cell item={entry} state={isPressed ? "focused" : "default"} />
      </PartBoundary>
    </TouchableOpacity>
  );
});

interface ComponentOfCells {
  component: UIComponentRecord;
  orvoPipesData?: OrvoPipesData;
}

/** The action of a tap on a component's cells; undefined where its rules forbid to select them. */
export function useOpen({ component, orvoPipesData }: ComponentOfCells): CellTapAction | undefined {
  const open = useCellClick({ component, orvoPipesData });
  return toBooleanWithDefaultTrue(component.rules?.component_cells_selectable) ? open : undefined;
}
