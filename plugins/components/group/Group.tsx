import type { UIComponentRecord } from "@sunvale/config/formats";
import { getHost } from "@sunvale/host/current";
import { FocusableGroup } from "@sunvale/rendering/focus/FocusableGroup";
import { FocusableList } from "@sunvale/rendering/focus/FocusableList";
import { useReadingOrder } from "@sunvale/rendering/focus/readingOrder";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { useCallback, useEffect, useMemo, useRef, useState } from "react";
import { Animated, View, type ViewStyle } from "react-native";
import { createHeaderOffset, type HeaderOffset, Provider } from "../shared/headerOffset";
import { compositeId, GroupItem } from "./GroupItem";
import { calculateInnerOffset, childIndex, getHeaderOffset, offsetOf } from "./geometry";
import { getEmptyGroup, pagingPosition, shouldShowEmptyGroup } from "./groupData";
import { useFadeOutWhenBlurred } from "./useFadeOutWhenBlurred";
import { useChildren, useGroupConfiguration, useLoadReport, useSplit } from "./useGroup";

const FILL: ViewStyle = { flex: 1 };
const NOWHERE = {};
const noop = () => {};

/** The children's heights, kept where a new one draws nothing again. */
function createMeasurements() {
  const heights: (number | undefined)[] = [];
  const offsets: HeaderOffset[] = [];
  const headerOffsetAt = (position: number) => {
    const offset = offsets[position] ?? createHeaderOffset();
    offsets[position] = offset;
    return offset;
  };
  return {
    heights,
    headerOffsetAt,
    measure(children: readonly UIComponentRecord[], position: number, height: number) {
      if (heights[position] === height) return;
      heights[position] = height;
      for (let below = position + 1; below < children.length; below += 1) {
        const { headerOffset } = getHeaderOffset(children, heights, below);
        headerOffsetAt(below).setHeaderOffset(headerOffset);
        headerOffsetAt(below).setHeaderHeight(headerOffset);
      }
    },
  };
}

type Measurements = ReturnType<typeof createMeasurements>;

/** The river places a child by the record that it was made from: copies stand for their original. */
const sourceIndex = (group: UIComponentRecord, { id }: UIComponentRecord) =>
  (group.ui_components ?? []).findIndex(
    (source) => source.id === id || id.startsWith(`${source.id}-copy-`),
  );

function useScrolling(
  { component: group, scrollRiverByOffset }: UIComponentProps,
  children: UIComponentRecord[],
  { heights }: Measurements,
) {
  const latest = useRef({ group, children, scrollRiverByOffset });
  latest.current = { group, children, scrollRiverByOffset };

  const scrollTo = useCallback(
    (position: number, offset: number) => {
      const { group: current, children: drawn, scrollRiverByOffset: scroll } = latest.current;
      const child = drawn[position];
      if (!child) return;
      scroll?.(
        offsetOf(drawn, heights, position) + offset,
        true,
        current.id,
        sourceIndex(current, child),
      );
    },
    [heights],
  );
  const scrollForChild = useCallback<NonNullable<UIComponentProps["scrollRiverByOffset"]>>(
    (offset, _keep, childId) => {
      const { group: current, children: drawn } = latest.current;
      scrollTo(
        drawn.findIndex(({ id }, position) => compositeId(current.id, id, position) === childId),
        offset,
      );
    },
    [scrollTo],
  );
  return { scrollTo, scrollForChild };
}

/** Shown in place of a group's lists while there is nothing in them. */
function EmptyState(props: UIComponentProps & { finish: (position: number) => void }) {
  const { component: group, orvoPipesData, navigator, onLoadFailed, finish } = props;
  const { container } = useGroupConfiguration(group);
  const [{ headerOffsetAt, measure }] = useState(createMeasurements);
  const children = useMemo(() => getEmptyGroup(group), [group]);
  return (
    <View style={[FILL, container]}>
      {children.map((child, position) => (
        <Provider key={`${position}-${child.id}`} value={headerOffsetAt(position)}>
          <View
            onLayout={({ nativeEvent }) => measure(children, position, nativeEvent.layout.height)}
          >
            <GroupItem
              data={orvoPipesData}
              groupComponentIndex={position}
              groupElementInnerOffset={0}
              groupId={group.id}
              index={childIndex(children, position)}
              item={child}
              loadNextData={noop}
              navigator={navigator}
              onLoadFailed={onLoadFailed}
              onLoadFinished={finish}
              scrollRiverByOffset={undefined}
            />
          </View>
        </Provider>
      ))}
    </View>
  );
}

/** Draws nothing, and is done with it at once. */
export function EmptyGroup({ onLoadFinished }: Pick<UIComponentProps, "onLoadFinished">) {
  const report = useRef(onLoadFinished);
  useEffect(() => report.current?.(), []);
  return null;
}

/** Components that share one feed, one below the other. */
export function Group(props: UIComponentProps) {
  const { component: group, orvoPipesData, navigator, focused, setIsFocusable } = props;
  const { componentIndex = 0, groupId = "0", loadNextData = noop, onLoadFailed } = props;
  const outer = useReadingOrder(props.parentFocus ?? NOWHERE);
  const { container, rules } = useGroupConfiguration(group);
  const { children, isEmpty } = useChildren(group, orvoPipesData);
  const split = useSplit(group, children, orvoPipesData);
  const { isLoaded, finish } = useLoadReport(children.length, isEmpty, props.onLoadFinished);
  const [measurements] = useState(createMeasurements);
  const { scrollTo, scrollForChild } = useScrolling(props, children, measurements);
  const fade = useFadeOutWhenBlurred(group);

  const hides = isEmpty && Boolean(rules.hide_component_if_data_is_empty);
  const isGone = hides && !shouldShowEmptyGroup(group);
  // The focus passes over a group that hides itself, until there is something in it again.
  useEffect(() => setIsFocusable?.(!isGone), [isGone, setIsFocusable]);

  // Its failure is the group's: the river knows no child of it by its place.
  const fail = useCallback(
    ({ error }: { error: unknown }) => onLoadFailed?.({ error, index: componentIndex }),
    [onLoadFailed, componentIndex],
  );
  if (isGone) return <EmptyGroup onLoadFinished={props.onLoadFinished} />;
  if (hides) return <EmptyState {...props} finish={finish} onLoadFailed={fail} />;

  const paging = pagingPosition(group);
  const isHeldBack = getHost().identity.os === "ios" && !isLoaded;
  return (
    <FocusableGroup
      groupId={groupId}
      hasLostFocus={fade.hasLostFocus}
      id={group.id}
      preferredFocus={componentIndex === 0}
      shouldUsePreferredFocus
      willReceiveFocus={fade.willReceiveFocus}
    >
      <Animated.View style={[FILL, { opacity: isHeldBack ? 0 : fade.opacity }]}>
        <FocusableList
          {...outer}
          data={children}
          extraChildrenData={split}
          focused={focused}
          id={`group-component: ${group.id}`}
          initialFocusDirection="down"
          keyExtractor={(child, position) => `${position}-${child.id}`}
          onListElementFocus={(_element, { index }, options) => {
            if (options?.direction) scrollTo(index, 0);
          }}
          renderItem={({ item, index, focused: isFocused, parentFocus, setIsFocusable: veto }) => (
            <Provider value={measurements.headerOffsetAt(index)}>
              <View
                onLayout={({ nativeEvent }) =>
                  measurements.measure(children, index, nativeEvent.layout.height)
                }
              >
                <GroupItem
                  data={split[index]}
                  focused={isFocused}
                  groupComponentIndex={index}
                  groupElementInnerOffset={calculateInnerOffset(
                    children,
                    measurements.heights,
                    index,
                  )}
                  groupId={group.id}
                  index={childIndex(children, index)}
                  item={item}
                  loadNextData={index === paging ? loadNextData : noop}
                  navigator={navigator}
                  onLoadFailed={fail}
                  onLoadFinished={finish}
                  parentFocus={parentFocus}
                  scrollRiverByOffset={scrollForChild}
                  setIsFocusable={veto}
                />
              </View>
            </Provider>
          )}
          style={container}
        />
      </Animated.View>
    </FocusableGroup>
  );
}
