import type { UIComponentRecord } from "@sunvale/config/formats";
import type { OrvoPipesData } from "@sunvale/foundation/pipes/model";
import { useComponentResolver } from "@sunvale/foundation/plugins/useComponentResolver";
import { useCellResolver } from "@sunvale/rendering/cells/useCellResolver";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { useMissingTypeWarning } from "@sunvale/rendering/screens/useMissingTypeWarning";
import { dequal } from "dequal";
import { type ComponentType, memo, useCallback, useEffect } from "react";
import { EMPTY_GROUP_COMPONENT } from "../groupData";

interface GroupItemProps extends Pick<UIComponentProps, "navigator" | "loadNextData"> {
  item: UIComponentRecord;
  index: number;
  data: OrvoPipesData | undefined;
  groupId: string;
  groupHasData: boolean;
  onLoadFinished: (position: number) => void;
  onLoadFailed: (position: number, error: unknown) => void;
}

/** The children of the empty state get their own record and no feed. */
interface EmptyGroupProps {
  item: UIComponentRecord;
  index: number;
  data: null;
}

type Child = ComponentType<
  Partial<EmptyGroupProps> & Omit<UIComponentProps, "componentIndex"> & { componentIndex?: number }
>;

const noop = () => {};

/** One child of a group, with its share of the group's entries. */
export const GroupItem = memo(function GroupItem({
  item,
  index,
  data,
  onLoadFinished,
  onLoadFailed,
  loadNextData = noop,
  ...shared
}: GroupItemProps) {
  const { component_type: componentType } = item;
  const Component = useComponentResolver<Child>({ componentType }, [componentType]);
  useMissingTypeWarning(componentType, !Component);
  const CellRenderer = useCellResolver({ component: item });
  const finish = useCallback(() => onLoadFinished(index), [onLoadFinished, index]);
  const fail = useCallback<NonNullable<UIComponentProps["onLoadFailed"]>>(
    ({ error }) => onLoadFailed(index, error),
    [onLoadFailed, index],
  );
  // Reports itself as loaded at once, since the group does not wait for its children's feeds.
  useEffect(finish, [finish]);
  if (!Component) return null;
  const own =
    componentType === EMPTY_GROUP_COMPONENT
      ? { item, index, data: null }
      : { componentIndex: index, orvoPipesData: data, onLoadFinished: finish };
  return (
    <Component
      {...shared}
      {...own}
      CellRenderer={CellRenderer}
      component={item}
      loadNextData={loadNextData}
      onLoadFailed={fail}
    />
  );
}, isSame);

/** Compares records by their values, since a feed that is loaded again often has the same ones. */
function isSame(previous: GroupItemProps, next: GroupItemProps) {
  const { item, data, ...others } = next;
  return (
    Object.entries(others).every(([name, value]) => Reflect.get(previous, name) === value) &&
    dequal(previous.item, item) &&
    dequal(previous.data, data)
  );
}
