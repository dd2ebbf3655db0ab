import type { AnalyticsBridge, Unsubscribe } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { SCREEN_VIEW_EVENTS } from "./events";
import { analyticsUtilsLogger } from "./loggers";

export type AnalyticsProperties = object | null;

export const isValidAnalyticsData = (name: unknown, properties: unknown = null): boolean =>
  typeof name === "string" && typeof properties === "object";

export type AnalyticsListener = (name: string, properties: AnalyticsProperties) => void;

const listeners = new Set<AnalyticsListener>();

/** Calls the listener for every event that the app posts, even if the device does not take events. */
export function subscribeToAnalyticEvents(listener: AnalyticsListener): Unsubscribe {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** Runs an operation with the bridge. If it fails, only the event is lost. */
function withBridge(operation: (bridge: AnalyticsBridge) => void): void {
  const bridge = getHost().analytics;
  if (!bridge) {
    analyticsUtilsLogger.warning("Analytics Bridge is missing - no event will be sent");
    return;
  }
  try {
    operation(bridge);
  } catch (exception) {
    analyticsUtilsLogger.warning({ message: "An analytics event could not be sent", exception });
  }
}

const asRecord = (properties: AnalyticsProperties) => properties && { ...properties };

export function postAnalyticEvent(name: string, properties: AnalyticsProperties = {}): void {
  if (!isValidAnalyticsData(name, properties)) return;
  for (const listener of listeners) listener(name, properties);
  withBridge((bridge) => bridge.postEvent(name, asRecord(properties)));
}

/** The start time of each timed event, by its name. */
const started = new Map<string, number>();

export function startAnalyticsTimedEvent(name: string, properties?: AnalyticsProperties): void {
  if (!isValidAnalyticsData(name, properties)) return;
  withBridge(() => started.set(name, performance.now()));
}

/** Reports the seconds since the timed event with this name began. */
export function endAnalyticsTimedEvent(name: string, properties?: AnalyticsProperties): void {
  if (!isValidAnalyticsData(name, properties)) return;
  withBridge(() => {
    const start = started.get(name);
    started.delete(name);
    if (start === undefined) {
      analyticsUtilsLogger.error(`Mismatch in start/endAnalyticsTimedEvent ${name}`);
    }
    const duration = start === undefined ? "N/A" : Math.round(performance.now() - start) / 1000;
    postAnalyticEvent(SCREEN_VIEW_EVENTS.TIME_ON_SCREEN, { duration, ...properties });
  });
}

export function providePlugins(...plugins: [unknown, unknown, unknown]): void {
  withBridge((bridge) => bridge.setPlugins?.(...plugins));
}
