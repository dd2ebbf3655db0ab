import type { UIComponentRecord } from "@sunvale/config/formats";
import { usePipesCacheReset } from "@sunvale/foundation/pipes/riverFeeds";
import { useCallback, useEffect, useMemo, useRef, useState } from "react";
import { View } from "react-native";
import {
  FocusableList,
  type FocusableListHandle,
  type FocusableListItemProps,
} from "../../focus/FocusableList";
import { useReadingOrder } from "../../focus/readingOrder";
import { useTopMenuFocusSubscription } from "../../focus/topMenuFocus";
import type { ComponentsMapProps, UIComponentProps } from "../../model";
import { RiverComponent } from "./RiverComponent";
import { RiverFooter } from "./RiverFooter";
import {
  findScrollTarget,
  getComponentAnchorPoint,
  getFirstComponentAnchorPoint,
  isScreenPicker,
  joinRiverComponentsId,
  keptOffset,
  withoutHiddenComponents,
} from "./riverComponents";
import {
  ScreenLoadingMeasurements,
  ScreenLoadingMeasurementsListItemWrapper,
} from "./ScreenLoadingMeasurements";
import { useAnchorOffset } from "./useAnchorOffset";

const SCREEN_HEIGHT = 1080;
const NOWHERE = {};
const noop = () => {};
const idOf = ({ id }: UIComponentRecord) => String(id);

/** The components that have, or may get, something to show, with their feeds. */
function useDrawnComponents({ riverComponents, feed, getStaticComponentFeed }: ComponentsMapProps) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same ids are the same components
  return useMemo(
    () =>
      getStaticComponentFeed
        ? { components: riverComponents, feed }
        : withoutHiddenComponents(riverComponents, feed),
    [joinRiverComponentsId(riverComponents), feed, getStaticComponentFeed],
  );
}

/** Brings the component that has the focus to the height on the screen where it wants to stand. */
function useScrolling(components: UIComponentRecord[]) {
  const list = useRef<FocusableListHandle>(null);
  const kept = useRef(new Map<string, number>());
  const { anchorOffset, report } = useAnchorOffset();
  useTopMenuFocusSubscription(() => list.current?.scrollToOffset({ offset: 0, animated: true }));
  const firstAnchorPoint = getFirstComponentAnchorPoint(components);
  useEffect(() => report(firstAnchorPoint), [report, firstAnchorPoint]);

  const place = useCallback(
    (index: number, anchorPoint: number | undefined, offset: number) => {
      report(anchorPoint);
      const viewOffset = anchorOffset(anchorPoint) - offset;
      list.current?.scrollToIndex({ index, viewOffset, animated: true });
    },
    [anchorOffset, report],
  );
  const showComponent = useCallback(
    (component: UIComponentRecord, index: number) =>
      place(index, getComponentAnchorPoint(component), keptOffset(kept.current, component.id)),
    [place],
  );
  const scrollByOffset = useCallback<NonNullable<UIComponentProps["scrollRiverByOffset"]>>(
    (offset, isKept, componentId, innerIndex) => {
      // A row that has not been measured yet has no place to go to.
      if (!Number.isFinite(offset)) return;
      if (isKept && componentId) kept.current.set(componentId, offset);
      const { index, anchorPoint } = findScrollTarget(components, componentId, innerIndex);
      if (offset >= 0 && index >= 0) place(index, anchorPoint, offset);
    },
    [components, place],
  );
  return { list, showComponent, scrollByOffset, top: anchorOffset(firstAnchorPoint) };
}

function ComponentsList(props: ComponentsMapProps) {
  const { riverId, focused, getStaticComponentFeed, isScreenWrappedInContainer } = props;
  const outer = useReadingOrder(props.parentFocus ?? NOWHERE);
  const { components, feed } = useDrawnComponents(props);
  const { list, showComponent, scrollByOffset, top } = useScrolling(components);
  const [isLoaded, setIsLoaded] = useState(false);
  const drawComponent = useCallback(
    ({ item, index, ...place }: FocusableListItemProps<UIComponentRecord>) => (
      <ScreenLoadingMeasurementsListItemWrapper index={index} isLoaded={place.isLoaded}>
        <RiverComponent
          component={item}
          feed={feed}
          focused={place.focused}
          getStaticComponentFeed={getStaticComponentFeed}
          index={index}
          isReadyToRender={place.isReadyToRender}
          isScreenWrappedInContainer={isScreenWrappedInContainer}
          onLoadFailed={place.onLoadFailed}
          onLoadFinished={place.onLoadFinished}
          parentFocus={place.parentFocus}
          riverId={riverId}
          scrollByOffset={scrollByOffset}
          setIsFocusable={place.setIsFocusable}
        />
      </ScreenLoadingMeasurementsListItemWrapper>
    ),
    [feed, getStaticComponentFeed, isScreenWrappedInContainer, riverId, scrollByOffset],
  );
  return (
    <View style={{ flex: 1 }}>
      <ScreenLoadingMeasurements numberOfComponents={components.length} riverId={riverId}>
        <FocusableList
          {...outer}
          contentContainerStyle={{ paddingTop: Math.max(0, top), paddingBottom: SCREEN_HEIGHT }}
          data={components}
          extraChildrenData={feed}
          focused={focused}
          id="components-map"
          initialNumToRender={3}
          initialOffset={Math.max(0, -top)}
          keyExtractor={idOf}
          ListFooterComponent={isLoaded ? undefined : RiverFooter}
          onAllComponentsLoaded={() => setIsLoaded(true)}
          onListElementFocus={(_element, { item, index }) => showComponent(item, index)}
          ref={list}
          style={{ overflow: "hidden" }}
          renderItem={drawComponent}
          useSequentialLoading
          withStateMemory={isScreenWrappedInContainer}
        />
      </ScreenLoadingMeasurements>
    </View>
  );
}

/** A screen picker has the screen to itself, whatever follows it. */
function PickerScreen({ riverComponents, ...props }: ComponentsMapProps) {
  const [component] = riverComponents;
  return component ? (
    <RiverComponent
      component={component}
      feed={props.feed}
      focused={props.focused ?? false}
      getStaticComponentFeed={props.getStaticComponentFeed}
      index={0}
      isScreenWrappedInContainer={props.isScreenWrappedInContainer}
      onLoadFailed={noop}
      onLoadFinished={noop}
      parentFocus={props.parentFocus ?? NOWHERE}
      riverId={props.riverId}
      scrollByOffset={noop}
      setIsFocusable={noop}
    />
  ) : null;
}

/** A screen's components, one below the other, walked with the remote. */
export function AndroidTVComponentsMap(props: ComponentsMapProps) {
  usePipesCacheReset(props.riverId, props.riverComponents);
  return isScreenPicker(props) ? <PickerScreen {...props} /> : <ComponentsList {...props} />;
}
