import type { UIComponentRecord } from "@sunvale/config/formats";
import { isTvOSPlatform } from "@sunvale/host/platform";
import { type ComponentType, useCallback, useEffect, useRef, useState } from "react";
import { View } from "react-native";
import { AREAS } from "../../focus/FocusableItem";
import {
  FocusableList,
  type FocusableListHandle,
  type FocusableListItemProps,
} from "../../focus/FocusableList";
import { useReadingOrder } from "../../focus/readingOrder";
import { useTopMenuFocusSubscription } from "../../focus/topMenuFocus";
import { CUT_OFF } from "../../focus/track/cutOff";
import type { SlidingViewProps } from "../../focus/track/sliding";
import type { ComponentsMapProps, UIComponentProps } from "../../model";
import { RiverComponent } from "./RiverComponent";
import {
  findScrollTarget,
  getComponentAnchorPoint,
  getContentAnchorPoint,
  getFirstComponentAnchorPoint,
  startsWithPicker,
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

/** Scrolls the focused component to the height on the screen that is configured for it. */
function useScrolling(
  components: UIComponentRecord[],
  { followsMenu = true, extraTop, fixedTop }: TelevisionRiverProps,
) {
  const list = useRef<FocusableListHandle>(null);
  const kept = useRef(new Map<string, number>());
  /** The anchor points that belong to the kept offsets, since each child of a group may have its own. */
  const keptAnchorPoints = useRef(new Map<string, number | undefined>());
  const { anchorOffset, report } = useAnchorOffset(extraTop);
  const isAppleTV = isTvOSPlatform();
  const firstAnchorPoint = isAppleTV
    ? getContentAnchorPoint(components[0])
    : getFirstComponentAnchorPoint(components);
  useEffect(() => report(firstAnchorPoint), [report, firstAnchorPoint]);

  const topOf = useCallback(
    (index: number, anchorPoint: number | undefined) =>
      // A screen picker positions its items itself.
      index === 0 && startsWithPicker(components) ? 0 : (fixedTop ?? anchorOffset(anchorPoint)),
    [components, anchorOffset, fixedTop],
  );
  const place = useCallback(
    (index: number, anchorPoint: number | undefined, offset: number) => {
      report(anchorPoint);
      const viewOffset = topOf(index, anchorPoint) - offset;
      list.current?.scrollToIndex({ index, viewOffset, animated: true });
    },
    [topOf, report],
  );
  const showComponent = useCallback(
    (component: UIComponentRecord, index: number) => {
      const { id } = component;
      const getAnchorPoint = isAppleTV ? getContentAnchorPoint : getComponentAnchorPoint;
      const anchorPoint = keptAnchorPoints.current.has(id)
        ? keptAnchorPoints.current.get(id)
        : getAnchorPoint(component);
      place(index, anchorPoint, kept.current.get(id) ?? 0);
    },
    [place, isAppleTV],
  );
  const scrollByOffset = useCallback<NonNullable<UIComponentProps["scrollRiverByOffset"]>>(
    (offset, isKept, componentId, innerIndex) => {
      // A row that has not been measured yet has no position.
      if (!Number.isFinite(offset)) return;
      if (isKept && componentId) kept.current.set(componentId, offset);
      const { index, ...target } = findScrollTarget(components, componentId, innerIndex);
      if (offset < 0 || index < 0) return;
      const anchorPoint = isAppleTV ? getContentAnchorPoint(components[index]) : target.anchorPoint;
      if (isKept && componentId) keptAnchorPoints.current.set(componentId, anchorPoint);
      place(index, anchorPoint, offset);
    },
    [components, place, isAppleTV],
  );
  const top = topOf(0, firstAnchorPoint);
  const initialOffset = Math.max(0, -top);
  useTopMenuFocusSubscription(() => {
    if (followsMenu) list.current?.scrollToOffset({ offset: initialOffset, animated: true });
  });
  return { list, showComponent, scrollByOffset, paddingTop: Math.max(0, top), initialOffset };
}

interface TelevisionRiverProps extends ComponentsMapProps {
  /** The view that moves the components; the toolkit's own unless given. */
  Content?: ComponentType<SlidingViewProps>;
  /** Drawn below the last component while there are more to come. */
  Footer: ComponentType;
  /** Further properties of each component, for plugins; the same record as long as nothing in it changes. */
  componentProps?: Pick<UIComponentProps, "groupId" | "screenId" | "focusableRiverData">;
  /** Drawn with the first component, once it has loaded. */
  Start?: ComponentType;
  /** Whether the screen scrolls back to its top while the viewer is in the menu. */
  followsMenu?: boolean;
  /** The distance by which all components are moved down. */
  extraTop?: number;
  /** Where on the screen the focused component stands, in place of its anchor point. */
  fixedTop?: number;
}

/** A screen's components, one below the other, for the remote. */
export function TelevisionRiver(props: TelevisionRiverProps) {
  const { riverId, riverComponents: components, feed } = props;
  const { focused, getStaticComponentFeed, isScreenWrappedInContainer, Start } = props;
  const { componentProps } = props;
  const outer = useReadingOrder(props.parentFocus ?? NOWHERE);
  const { list, showComponent, scrollByOffset, ...start } = useScrolling(components, props);
  const [isLoaded, setIsLoaded] = useState(false);
  const [isBlank, setIsBlank] = useState(false);
  const drawComponent = useCallback(
    ({ item, index, ...place }: FocusableListItemProps<UIComponentRecord>) => (
      <ScreenLoadingMeasurementsListItemWrapper
        index={index}
        isLoaded={place.isLoaded}
        isWaiting={!place.isReadyToRender()}
      >
        <RiverComponent
          {...componentProps}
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
        {Start && index === 0 && place.isLoaded && <Start />}
      </ScreenLoadingMeasurementsListItemWrapper>
    ),
    [
      feed,
      getStaticComponentFeed,
      isScreenWrappedInContainer,
      riverId,
      scrollByOffset,
      componentProps,
      Start,
    ],
  );
  return (
    <View style={{ flex: 1 }}>
      <ScreenLoadingMeasurements
        numberOfComponents={components.length}
        onBlank={setIsBlank}
        riverId={riverId}
      >
        <FocusableList
          {...outer}
          Content={props.Content}
          contentContainerStyle={{ paddingTop: start.paddingTop, paddingBottom: SCREEN_HEIGHT }}
          data={components}
          extraChildrenData={feed}
          focusableItemProps={AREAS}
          focused={focused}
          id="components-map"
          initialNumToRender={3}
          initialOffset={start.initialOffset}
          keyExtractor={idOf}
          ListFooterComponent={isLoaded && !isBlank ? undefined : props.Footer}
          onAllComponentsLoaded={() => setIsLoaded(true)}
          onListElementFocus={(_element, { item, index }) => showComponent(item, index)}
          ref={list}
          style={CUT_OFF}
          renderItem={drawComponent}
          useSequentialLoading
          withStateMemory={isScreenWrappedInContainer === true}
        />
      </ScreenLoadingMeasurements>
    </View>
  );
}

type PickerScreenProps = ComponentsMapProps &
  Pick<TelevisionRiverProps, "Footer" | "componentProps"> & { onLoadFinished?: () => void };

/** A screen picker fills the screen, so the components after it are not drawn. */
export function PickerScreen({
  riverComponents,
  Footer,
  onLoadFinished = noop,
  ...props
}: PickerScreenProps) {
  const [component] = riverComponents;
  const [isBlank, setIsBlank] = useState(false);
  return component ? (
    <ScreenLoadingMeasurements numberOfComponents={0} onBlank={setIsBlank}>
      <RiverComponent
        {...props.componentProps}
        component={component}
        feed={props.feed}
        focused={props.focused ?? false}
        getStaticComponentFeed={props.getStaticComponentFeed}
        index={0}
        isScreenWrappedInContainer={props.isScreenWrappedInContainer}
        onLoadFailed={noop}
        onLoadFinished={onLoadFinished}
        parentFocus={props.parentFocus ?? NOWHERE}
        riverId={props.riverId}
        scrollByOffset={noop}
        setIsFocusable={noop}
      />
      {isBlank && <Footer />}
    </ScreenLoadingMeasurements>
  ) : null;
}
