import { ownMember } from "@sunvale/config/values/ownMember";
import { getGlint } from "@sunvale/foundation/logging/glint";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { getHost } from "@sunvale/host/current";
import { createListeners } from "@sunvale/host/listeners";
import { isApplePlatform, isWeb } from "@sunvale/host/platform";
import { useLatest } from "@sunvale/host/useLatest";
import { createContext, type ReactNode, useCallback, useContext, useEffect, useRef } from "react";
import type { LayoutChangeEvent } from "react-native";
import { View } from "react-native";

const startTime = performance.now();
const FILL = { flex: 1 } as const;
const NO_ROOM = { height: 0, overflow: "hidden" } as const;

/** For work that can wait until the viewer sees home. */
export const homeLoaded = createListeners<void>();

/** Called once home fills the screen; reports how long that took since the app's script was loaded. */
export function reportHomeLoaded(): void {
  homeLoaded.send();
  const loading_duration = Math.round(performance.now() - startTime);
  const timestamp = Date.now();
  if (isWeb()) {
    const { Logger } = getGlint();
    new Logger("general", "ui").sendAudienceEvent("app_home_loaded", { loading_duration });
    return;
  }
  const source = "StartupTracker";
  getHost().eventBus?.postEvent(
    isApplePlatform()
      ? {
          type: "eventsBus.audience.appHomeLoaded",
          source,
          data: { loading_duration, timestamp },
        }
      : {
          type: "StartupTracker.Milestone",
          source,
          data: { id: "app_home_loaded", data: { loading_duration }, timestamp },
        },
  );
}

/**
 * Whether the loaded components fill the screen, or there are no others. A component that has not loaded has no
 * height yet.
 */
export function fillsScreen(
  heights: readonly (number | undefined)[],
  screenHeight: number,
): boolean {
  let y = 0;
  for (const height of heights) {
    if (y > screenHeight) return true;
    if (height === undefined) return false;
    y += height;
  }
  return y > 0 || heights.length === 0;
}

interface Measurements {
  heights: (number | undefined)[];
  screenHeight: number;
  /** The number of components whose feeds are still to come, also after failures. */
  expected: number;
  isReported: boolean;
}

type Update = (change: (screen: Measurements) => void) => void;

const MeasurementContext = createContext<Update | undefined>(undefined);

interface ScreenLoadingMeasurementsProps {
  /** The river to report once it fills the screen. */
  riverId?: string;
  numberOfComponents: number;
  /** Called with true while all components count as loaded and none is visible, but feeds are still to come. */
  onBlank: (isBlank: boolean) => void;
  children?: ReactNode;
}

/** Detects when a river fills the screen. Heights are kept in a reference, so that they cause no drawing. */
export function ScreenLoadingMeasurements({
  riverId,
  numberOfComponents,
  onBlank,
  children,
}: ScreenLoadingMeasurementsProps) {
  const { rivers } = usePickFromState("rivers");
  const isHome = useLatest(Boolean(ownMember(rivers, riverId)?.home));
  const state = useRef<Measurements>({
    heights: Array.from({ length: numberOfComponents }, () => undefined),
    screenHeight: 0,
    expected: 0,
    isReported: false,
  });

  const update = useCallback<Update>(
    (change) => {
      change(state.current);
      const { heights, screenHeight, expected, isReported } = state.current;
      onBlank(expected > 0 && heights.every((height) => height === 0));
      if (isReported || !fillsScreen(heights, screenHeight)) return;
      state.current.isReported = true;
      if (isHome.current) reportHomeLoaded();
    },
    [onBlank],
  );
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) =>
    update((screen) => {
      screen.screenHeight = isWeb() ? 1080 : nativeEvent.layout.height;
    });
  return (
    <MeasurementContext.Provider value={update}>
      <View onLayout={onLayout} style={FILL}>
        {children}
      </View>
    </MeasurementContext.Provider>
  );
}

/** Tells the screen whether a component's feed is still to come. */
export function useExpectedFeed(isExpected: boolean): void {
  const update = useContext(MeasurementContext);
  useEffect(() => {
    if (!isExpected || !update) return;
    const count = (change: number) =>
      update((screen) => {
        screen.expected += change;
      });
    count(1);
    return () => count(-1);
  }, [update, isExpected]);
}

export function ScreenLoadingMeasurementsListItemWrapper({
  index,
  isWaiting = false,
  isLoaded,
  children,
}: {
  index: number;
  /** A component that waits for those above it takes no space, so that the spinner is next to the visible ones. */
  isWaiting?: boolean;
  /** Until then only a placeholder is drawn, whose height does not count. */
  isLoaded: boolean;
  children?: ReactNode;
}) {
  const update = useContext(MeasurementContext);
  const view = useRef<View>(null);
  const measure = useCallback(() => {
    if (!isLoaded) return;
    view.current?.measure((_x, _y, _width, height) =>
      update?.(({ heights }) => {
        if (index < heights.length) heights[index] = height;
      }),
    );
  }, [update, index, isLoaded]);
  useEffect(measure, [measure]);
  return (
    <View onLayout={measure} ref={view} style={isWaiting ? NO_ROOM : FILL}>
      {children}
    </View>
  );
}
