/*
 * Renders one child of a group through the plugin that is registered for its type. It gives the
 * child an id of its own, a cell renderer, its share of the feed and callbacks bound to its
 * position. The measured height goes to the shared layout, from which the child's offsets are read
 * in turn. A child whose type has no plugin draws nothing, but still reports itself as loaded.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import type { OrvoPipesData } from "@sunvale/foundation/pipes/model";
import { useComponentResolver } from "@sunvale/foundation/plugins/useComponentResolver";
import { useCellResolver } from "@sunvale/rendering/cells/useCellResolver";
import type { FocusNeighbours, UIComponentProps } from "@sunvale/rendering/model";
import { useMissingTypeWarning } from "@sunvale/rendering/screens/useMissingTypeWarning";
import {
  type ComponentType,
  memo,
  useCallback,
  useEffect,
  useMemo,
  useSyncExternalStore,
} from "react";
import { View } from "react-native";
import { HeaderOffsetContext } from "../shared/headerOffset";
import { compositeId, type GroupLayout } from "./groupLayout";

export interface GroupItemProps {
  item: UIComponentRecord;
  /** The place among the children that are drawn. */
  position: number;
  data: OrvoPipesData | undefined;
  groupId: string;
  layout: GroupLayout;
  navigator: Navigator | undefined;
  /**
   * Children are told apart by position and not by id, because repeated copies have the same id.
   */
  onLoadFinished: (position: number) => void;
  onLoadFailed: (position: number, error: unknown) => void;
  loadNextData?: () => void;
  focused?: boolean;
  parentFocus?: FocusNeighbours;
  setIsFocusable?: UIComponentProps["setIsFocusable"];
}

/**
 * Defined once outside the component, so the default for loadNextData does not change between
 * renders and the child can call it without a check.
 */
const noop = () => {};

/** One child of a group, with its share of the group's entries. */
export const GroupItem = memo(function GroupItem({
  item,
  position,
  data,
  groupId,
  layout,
  onLoadFinished,
  onLoadFailed,
  loadNextData = noop,
  ...props
}: GroupItemProps) {
  const { component_type: componentType } = item;
  const Component = useComponentResolver<ComponentType<UIComponentProps>>({ componentType }, [
    componentType,
  ]);
  const CellRenderer = useCellResolver({ component: item });
  // Group id and position make the id unique on the screen, also for copies of the same child. The
  // memo keeps the record's identity, so the child is not given a new component on every render.
  const component = useMemo(
    () => ({ ...item, id: compositeId(groupId, item.id, position) }),
    [item, groupId, position],
  );
  // Heights are measured after the first render and do not arrive as props, so the child
  // subscribes to them. The snapshot is a number, and a new measurement redraws this child only if
  // its own offset has changed.
  const innerOffset = useSyncExternalStore(layout.subscribe, () => layout.innerOffsetAt(position));
  // Binds the position, so the child can report without knowing its place in the group.
  const finish = useCallback(() => onLoadFinished(position), [onLoadFinished, position]);
  const fail = useCallback<NonNullable<UIComponentProps["onLoadFailed"]>>(
    ({ error }) => onLoadFailed(position, error),
    [onLoadFailed, position],
  );
  const isMissing = !Component;
  useMissingTypeWarning(componentType, isMissing);
  // Read from props without removing it, since the spread below still has to pass it on to the
  // child.
  const { setIsFocusable } = props;
  // A child without a plugin is reported as loaded, so that the screen does not wait for it, and as not focusable.
  useEffect(() => {
    if (!isMissing) return;
    setIsFocusable?.(false);
    finish();
  }, [isMissing, setIsFocusable, finish]);
  // Has to follow all the hooks above, because the resolver may return a component in a later
  // render.
  if (!Component) return null;
  // The outer View exists for measuring: its height is stored under this position and shifts the
  // offsets of the children below. The header offset travels by context, while the inner offset is
  // an ordinary prop.
  return (
    <HeaderOffsetContext value={layout.headerOffsetAt(position)}>
      <View onLayout={({ nativeEvent }) => layout.measure(position, nativeEvent.layout.height)}>
        <Component
          {...props}
          CellRenderer={CellRenderer}
          component={component}
          componentIndex={layout.childIndexAt(position)}
          groupElementInnerOffset={innerOffset}
          groupId={groupId}
          inGroup
          loadNextData={loadNextData}
          onLoadFailed={fail}
          onLoadFinished={finish}
          orvoPipesData={data}
          scrollRiverByOffset={layout.scrollInside}
        />
      </View>
    </HeaderOffsetContext>
  );
});
