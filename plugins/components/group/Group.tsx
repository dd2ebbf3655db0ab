/*
 * Draws a group's children one below the other and divides one feed among them. Group collects
 * configuration, feed, children and load reports from its hooks, then returns nothing, an
 * EmptyState or a ChildrenList. Both of these render GroupItem and share a layout object with
 * their items, which records heights and answers questions about offsets. In a ChildrenList a
 * focused child is passed to layout.onFocus, which can scroll the screen through
 * scrollRiverByOffset.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import type { OrvoPipesData } from "@sunvale/foundation/pipes/model";
import { isTvOSPlatform } from "@sunvale/host/platform";
import { FocusableGroup } from "@sunvale/rendering/focus/FocusableGroup";
import { AREAS } from "@sunvale/rendering/focus/FocusableItem";
import { FocusableList } from "@sunvale/rendering/focus/FocusableList";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { FadingView } from "@sunvale/rendering/views/FadingView";
import { useLayoutEffect } from "react";
import { View, type ViewStyle } from "react-native";
import { GroupItem, type GroupItemProps } from "./GroupItem";
import { focusIdOf, getEmptyGroup, hasPagination, shouldShowEmptyGroup } from "./groupData";
import { useGroupLayout } from "./groupLayout";
import { useFadeOutWhenBlurred } from "./useFadeOutWhenBlurred";
import {
  useChildren,
  useGroupConfiguration,
  useGroupFeed,
  useLoadReport,
  useSplit,
} from "./useGroup";

const FILL: ViewStyle = { flex: 1 };
/**
 * Opacity 0 keeps the list mounted and laid out, so its children can load and report while nothing
 * is seen yet.
 */
const HIDDEN: ViewStyle = { ...FILL, opacity: 0 };
/**
 * A single shared object, so the fallback for a missing parentFocus stays the same between
 * renders.
 */
const NOWHERE = {};

interface ContentProps {
  props: UIComponentProps;
  feed: OrvoPipesData | undefined;
  reports: Pick<GroupItemProps, "onLoadFinished" | "onLoadFailed">;
  style: ViewStyle;
}

/** Shown in place of a group's lists while the group has no entries. */
function EmptyState({ props, feed, reports, style }: ContentProps) {
  const { component: group, navigator } = props;
  const children = getEmptyGroup(group);
  // No scrollRiverByOffset is handed over here, and each child gets the whole feed instead of a
  // share.
  const layout = useGroupLayout({ group, children });
  return (
    <View style={[FILL, style]}>
      {children.map((child, position) => (
        <GroupItem
          {...reports}
          data={feed}
          groupId={group.id}
          item={child}
          key={child.id}
          layout={layout}
          navigator={navigator}
          position={position}
        />
      ))}
    </View>
  );
}

/** The children one below the other, each with its share of the entries. */
function ChildrenList({
  props,
  feed,
  reports,
  style,
  components,
}: ContentProps & { components: UIComponentRecord[] }) {
  const { component: group, scrollRiverByOffset, navigator, loadNextData } = props;
  const outer = useReadingOrder(props.parentFocus ?? NOWHERE);
  const split = useSplit(components, feed);
  const layout = useGroupLayout({ group, children: components, scrollRiverByOffset });
  // Positions are compared with the last list among the configured children. With a header and one
  // repeated rail that is position 1, so the copies at 3 and 5 get no loadNextData.
  const loadsPages = hasPagination(group);
  // Prefix for the focus ids of the children. Copies share their original's id, so focusIdOf adds
  // the position: the first "row" stays "row", and its copy at position 3 becomes "row-3". The
  // list keys include the position for the same reason.
  const id = `group-component: ${group.id}`;
  return (
    <FocusableList
      {...outer}
      data={components}
      focusableItemProps={AREAS}
      focused={props.focused}
      getItemId={(child, position) => `${id}--${focusIdOf(components, child, position)}`}
      id={id}
      initialFocusDirection="down"
      keyExtractor={(child, position) => `${position}-${child.id}`}
      onListElementFocus={(_element, { index }, move) => layout.onFocus(index, move)}
      renderItem={({ item, index, focused, parentFocus, setIsFocusable }) => (
        <GroupItem
          {...reports}
          data={split[index]}
          focused={focused}
          groupId={group.id}
          item={item}
          layout={layout}
          loadNextData={loadsPages(index) ? loadNextData : undefined}
          navigator={navigator}
          parentFocus={parentFocus}
          position={index}
          setIsFocusable={setIsFocusable}
        />
      )}
      style={style}
    />
  );
}

/** Components that share one feed, one below the other. */
export function Group(props: UIComponentProps) {
  const { component: group, setIsFocusable } = props;
  // A group rendered without an index counts as the first one and therefore asks for the preferred
  // focus.
  const { componentIndex = 0, groupId = "0" } = props;
  const { container, rules } = useGroupConfiguration(group);
  const feed = useGroupFeed(props);
  const { children, isEmpty } = useChildren(group, feed);
  // isLoaded is taken out here, so that what remains can be spread onto each GroupItem as its
  // callbacks.
  const { isLoaded, ...reports } = useLoadReport(children.length, isEmpty, props);
  const fade = useFadeOutWhenBlurred(group);

  // With the rule on, an empty group shows its empty state if it has a child for that, and
  // otherwise disappears. With the rule off, the normal list is drawn even without entries.
  const hides = isEmpty && Boolean(rules.hide_component_if_data_is_empty);
  const isGone = hides && !shouldShowEmptyGroup(group);
  // The focus skips a group that is hidden because it has no entries.
  useLayoutEffect(() => setIsFocusable?.(!isGone), [isGone, setIsFocusable]);
  if (isGone) return null;
  const content = { props, feed, reports, style: container };
  if (hides) return <EmptyState {...content} />;
  // Built once for both branches below: tvOS wraps it in a FadingView that stays invisible until
  // the children have loaded, other platforms show it at once.
  const list = <ChildrenList {...content} components={children} />;
  // Other devices do not report when the focus leaves a group, so there it never fades.
  return (
    <FocusableGroup
      groupId={groupId}
      hasLostFocus={fade.hasLostFocus}
      id={group.id}
      preferredFocus={componentIndex === 0}
      shouldUsePreferredFocus
      willReceiveFocus={fade.willReceiveFocus}
    >
      {isTvOSPlatform() ? (
        <FadingView
          duration={fade.duration}
          opacity={fade.opacity}
          style={isLoaded ? FILL : HIDDEN}
        >
          {list}
        </FadingView>
      ) : (
        list
      )}
    </FocusableGroup>
  );
}
