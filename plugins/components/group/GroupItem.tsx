import type { UIComponentRecord } from "@sunvale/config/formats";
import type { Navigator, OrvoPipesData } from "@sunvale/foundation/model";
import { useComponentResolver } from "@sunvale/foundation/plugins/useComponentResolver";
import { useCellResolver } from "@sunvale/rendering/cells/useCellResolver";
import type { FocusNeighbours, UIComponentProps } from "@sunvale/rendering/model";
import { type ComponentType, memo, useEffect, useMemo } from "react";

interface GroupItemProps {
  item: UIComponentRecord;
  data: OrvoPipesData | undefined;
  groupId: string;
  index: number;
  groupComponentIndex: number;
  onLoadFinished: (position: number) => void;
  onLoadFailed: UIComponentProps["onLoadFailed"];
  loadNextData: () => void;
  navigator: Navigator | undefined;
  focused?: boolean;
  parentFocus?: FocusNeighbours;
  groupElementInnerOffset: number;
  scrollRiverByOffset: UIComponentProps["scrollRiverByOffset"];
  setIsFocusable?: UIComponentProps["setIsFocusable"];
}

/** Tells copies of one child apart, and a child from the same component elsewhere. */
export const compositeId = (groupId: string, childId: string, position: number) =>
  `${groupId}-${childId}-${position}`;

export const extractId = (id: string, groupId: string) =>
  id.slice(groupId.length + 1).replace(/-\d+$/, "");

/** One child of a group, with its share of the group's entries. */
export const GroupItem = memo(function GroupItem({
  item,
  data,
  groupId,
  index,
  groupComponentIndex: position,
  onLoadFinished,
  ...props
}: GroupItemProps) {
  const { component_type: componentType } = item;
  const Component = useComponentResolver<ComponentType<UIComponentProps>>({ componentType }, [
    componentType,
  ]);
  const CellRenderer = useCellResolver({ component: item });
  const component = useMemo(
    () => ({ ...item, id: compositeId(groupId, item.id, position) }),
    [item, groupId, position],
  );
  const isMissing = !Component;
  // What is not drawn holds nobody up.
  useEffect(() => {
    if (isMissing) onLoadFinished(position);
  }, [isMissing, onLoadFinished, position]);
  return Component ? (
    <Component
      {...props}
      CellRenderer={CellRenderer}
      component={component}
      componentIndex={index}
      groupId={groupId}
      inGroup
      onLoadFinished={() => onLoadFinished(position)}
      orvoPipesData={data}
    />
  ) : null;
});
