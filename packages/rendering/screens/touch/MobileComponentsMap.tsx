/*
 * Draws the components of a screen in order and reveals each one when those above it have finished
 * loading or when its height is known from before. Components report success or failure to a
 * shared loading state, which decides what is shown, whether the spinner is there and when the
 * screen counts as loaded. The same drawing function serves two layouts: a list that scrolls by
 * itself, and a plain view for a screen that already lies within a scroller. Lengths and offsets
 * are noted along the way, so that the place can be restored.
 */
import type { UIComponentRecord } from "@sunvale/config/formats";
import { ifEmptyUseFallback } from "@sunvale/config/values/transforms";
import { useDimensions } from "@sunvale/foundation/device/dimensions";
import { useProfilerLogging } from "@sunvale/foundation/navigation/hooks";
import { usePipesCacheReset } from "@sunvale/foundation/pipes/riverFeeds";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { toNumberWithDefaultZero } from "@sunvale/foundation/values/numbers";
import { dequal } from "dequal";
import { Fragment, memo, useCallback, useEffect, useLayoutEffect, useMemo, useState } from "react";
import { type LayoutChangeEvent, StyleSheet, View } from "react-native";
import type { ComponentsMapProps } from "../../model";
import {
  ScreenLoadingMeasurements,
  ScreenLoadingMeasurementsListItemWrapper,
} from "../components-map/ScreenLoadingMeasurements";
import { useScreenData } from "../riverHooks";
import { useScreenConfiguration } from "../useScreenConfiguration";
import { sharesOf } from "./heroShares";
import { MapPlace } from "./MapPlace";
import { RefreshControl } from "./RefreshControl";
import { RiverError } from "./RiverError";
import { RiverFooter } from "./RiverFooter";
import { RiverItem } from "./RiverItem";
import { ScreenList } from "./ScreenList";
import { useLoadingState } from "./useLoadingState";
import { useScreenPlace } from "./useScreenPlace";
import { useScrollStart } from "./useScrollStart";
import { ViewportTracker } from "./ViewportTracker";
import { useViewportEventsContext } from "./viewportEvents";

const styles = StyleSheet.create({
  /** Takes no height, so that the content below, such as tabs, does not move. */
  hanging: { height: 0, width: "100%" },
  fill: { flex: 1 },
  shared: { flexDirection: "row", flexWrap: "wrap" },
});
/**
 * Used as the key in both layouts, so ids have to be unique within a screen.
 */
const idOf = ({ id }: UIComponentRecord) => String(id);

/** The space around a screen's components. A nested screen has that of the screen around it. */
function useContentPadding({ riverId, isScreenWrappedInContainer }: ComponentsMapProps) {
  // The screen's own padding goes before the theme's, and a side with neither gets 0. Later
  // changes of theme or configuration have no effect until `riverId` changes. Within a container
  // the result is undefined, not zeros, so no padding style is set.
  const theme = useTheme();
  const { paddingTop, paddingBottom, paddingLeft, paddingRight } = useScreenConfiguration(riverId);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a screen keeps its frame while it is shown
  return useMemo(() => {
    const padding = (own: number | undefined, fallback: unknown) =>
      toNumberWithDefaultZero(ifEmptyUseFallback(own, fallback));
    return isScreenWrappedInContainer
      ? undefined
      : {
          paddingTop: padding(paddingTop, theme.screen_padding_top),
          paddingBottom: padding(paddingBottom, theme.screen_padding_bottom),
          paddingLeft: padding(paddingLeft, theme.screen_padding_left),
          paddingRight: padding(paddingRight, theme.screen_padding_right),
        };
  }, [riverId]);
}

/** If a feed lists the components' feeds, components without an entry in it have nothing to show. */
function useFedComponents({ riverComponents, feed }: ComponentsMapProps) {
  // A feed without an entry list counts as 0 entries and so leaves no components, whereas no feed
  // at all leaves all of them. With 2 components, 1 entry keeps the first and 3 entries keep both.
  const entries = feed?.entry?.length ?? 0;
  return useMemo(
    () => (feed ? riverComponents.slice(0, entries) : riverComponents),
    [riverComponents, feed, entries],
  );
}

/**
 * The hooks run in the same order for every outcome; the error, nested and scrolling branches come
 * after them. The exported version compares its props deeply, so new but equal objects do not draw
 * the list again.
 */
function ComponentsList(props: ComponentsMapProps) {
  const { riverId, feed, groupId, isScreenWrappedInContainer, getStaticComponentFeed } = props;
  const { onLoaded } = props;
  const river = useScreenData(riverId);
  const padding = useContentPadding(props);
  const logNavigation = useProfilerLogging();
  const components = useFedComponents(props);
  const loading = useLoadingState(components.length);
  const { onLoadFinished, onLoadFailed } = loading;
  // The feed may have arrived after the components, and have entries for only some of them.
  const isAllLoaded = loading.arePreviousComponentsLoaded(components.length);
  // Set by the measurements around the components. While it is true, the spinner stays even though
  // every component has loaded.
  const [isBlank, setIsBlank] = useState(false);
  const isLoading = !isAllLoaded || isBlank;
  // The count asked for may be larger than the number of components left after the feed has cut
  // them down. With 2 components, a question about 5 is answered for 2; otherwise it would wait
  // for components that do not exist.
  const { place, heldLengths, noteLength, noteOffset } = useScreenPlace(riverId, (count) =>
    loading.arePreviousComponentsLoaded(Math.min(count, components.length)),
  );
  // Undefined until the first layout. It follows the list's height while the screen loads and then
  // stays as it is. Less the padding it gives the height of the first spinner: 800 - 20 - 0 = 780.
  const [height, setHeight] = useState<number>();
  const { paddingTop = 0, paddingBottom = 0 } = padding ?? {};
  // `onScrollStart` is taken out because it is called through `noteStart`. The remaining props are
  // spread last on the list and so replace those set here if they have the same name.
  const { onScrollStart, ...listProps } = props.scrollViewExtraProps ?? {};
  const noteStart = useScrollStart(onScrollStart);
  usePipesCacheReset(riverId, props.riverComponents);

  // A tracker further up provides the events, so their presence means that something around this
  // screen already scrolls.
  const isInsideScroller = useViewportEventsContext() !== undefined;
  const { isTablet, orientation } = useDimensions("screen").deviceInfo;
  // Components share a row only in a nested screen, on a tablet or in landscape. Otherwise
  // `shares` is undefined, and each component keeps the full width.
  const isWide = isInsideScroller && (isTablet || orientation === "landscape");
  const shares = useMemo(() => (isWide ? sharesOf(components) : undefined), [isWide, components]);

  // Runs again if loading starts over and completes once more, or if the screen's id changes.
  useEffect(() => {
    if (isAllLoaded) logNavigation(riverId);
  }, [isAllLoaded, logNavigation, riverId]);
  // A layout effect, so the parent hears of the loaded screen before the browser or device paints
  // it.
  useLayoutEffect(() => {
    if (isAllLoaded) onLoaded?.();
  }, [isAllLoaded, onLoaded]);

  // Its identity changes with the loading state and the held lengths, which tells the list to draw
  // its items again.
  const draw = useCallback(
    (item: UIComponentRecord, index: number) => {
      // A component with a height from before is shown at once, even while those above it load,
      // and at least that height is kept free for it. Without one, index 2 waits for components 0
      // and 1; it counts as loaded itself only when the first 3 are.
      const heldLength = heldLengths?.[index];
      return (
        <MapPlace
          heldLength={heldLength}
          isShown={heldLength !== undefined || loading.arePreviousComponentsLoaded(index)}
          onLength={(length) => noteLength(index, length)}
          width={shares?.[index]}
        >
          <ScreenLoadingMeasurementsListItemWrapper
            index={index}
            isLoaded={loading.arePreviousComponentsLoaded(index + 1)}
          >
            <RiverItem
              feed={feed}
              getStaticComponentFeed={getStaticComponentFeed}
              groupId={groupId}
              index={index}
              isScreenWrappedInContainer={isScreenWrappedInContainer}
              item={item}
              onLoadFailed={onLoadFailed}
              onLoadFinished={onLoadFinished}
              riverId={riverId}
            />
          </ScreenLoadingMeasurementsListItemWrapper>
        </MapPlace>
      );
    },
    [
      loading,
      shares,
      heldLengths,
      noteLength,
      feed,
      getStaticComponentFeed,
      groupId,
      isScreenWrappedInContainer,
      onLoadFailed,
      onLoadFinished,
      riverId,
    ],
  );
  if (loading.shouldShowLoadingError) return <RiverError />;
  // A second scroller inside the first would compete with it, so the components are laid out in
  // full. The footer hangs in a box without height and does not push the content below.
  if (isInsideScroller) {
    return (
      <ScreenLoadingMeasurements
        numberOfComponents={components.length}
        onBlank={setIsBlank}
        riverId={riverId}
      >
        <View style={[padding, shares && styles.shared]}>
          {components.map((item, index) => (
            <Fragment key={idOf(item)}>{draw(item, index)}</Fragment>
          ))}
          <View style={styles.hanging}>
            <RiverFooter visible={isLoading} />
          </View>
        </View>
      </ScreenLoadingMeasurements>
    );
  }
  // The spinner fills the list while the first component loads, while all are waited for or while
  // the screen is blank; after that it is a small one below the components.
  return (
    <View style={styles.fill}>
      <ScreenLoadingMeasurements
        numberOfComponents={components.length}
        onBlank={setIsBlank}
        riverId={riverId}
      >
        <ViewportTracker>
          <ScreenList
            contentContainerStyle={padding}
            contentOffset={place && { x: 0, y: place.offset }}
            data={components}
            draw={draw}
            footer={
              <RiverFooter
                firstElementLoading={
                  isBlank || loading.isFirstComponentLoading || loading.waitForAllComponents
                }
                // A spinner that made the screen scroll would take the viewer down before there is anything to see.
                flatListHeight={height && height - paddingTop - paddingBottom}
                visible={isLoading}
              />
            }
            getKey={idOf}
            onLayout={({ nativeEvent }: LayoutChangeEvent) =>
              setHeight((known) => (isLoading || !known ? nativeEvent.layout.height : known))
            }
            onScroll={(event) => {
              // Each scroll event serves twice: the offset is noted for a later return, and the
              // start of a scroll is reported to the owner.
              noteOffset(event);
              noteStart();
            }}
            place={place}
            refreshControl={
              getBoolFromConfigValue(river?.rules?.pull_to_refresh_enabled) ? (
                <RefreshControl
                  pullToRefreshPipesV1RefreshingStateUpdater={
                    props.pullToRefreshPipesV1RefreshingStateUpdater
                  }
                  refreshingPipesV1={props.refreshingPipesV1}
                />
              ) : undefined
            }
            {...listProps}
          />
        </ViewportTracker>
      </ScreenLoadingMeasurements>
    </View>
  );
}

/** A screen's components on phones and tablets, one below the other, in a scrolling list. */
export const MobileComponentsMap = memo(ComponentsList, dequal);
