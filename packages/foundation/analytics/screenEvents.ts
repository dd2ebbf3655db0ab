import { endAnalyticsTimedEvent, postAnalyticEvent, startAnalyticsTimedEvent } from "./bridge";
import { SCREEN_VIEW_EVENTS } from "./events";
import { analyticsUtilsLogger } from "./loggers";
import type { AnalyticsScreenProperties } from "./screenProperties";

const { SCREEN_VIEW } = SCREEN_VIEW_EVENTS;

/** The screen that was reported last, so that it is not reported twice. */
let last: AnalyticsScreenProperties | null = null;

/** Reports a screen once, however often it is drawn, and the time spent on the one before. */
export function sendScreenEvent({
  analyticsScreenData: screen,
  extraProps,
}: {
  analyticsScreenData: AnalyticsScreenProperties | undefined;
  extraProps?: { forceReload?: boolean };
}): void {
  if (!screen) {
    analyticsUtilsLogger.error(
      `sendScreenEvent: no screen data available to send analytics event ${SCREEN_VIEW}`,
    );
    return;
  }
  if (!screen.screen_type || !screen.screen_layout_id) return;
  const isKnown =
    last !== null &&
    last.screen_entry_title === screen.screen_entry_title &&
    last.screen_name === screen.screen_name;
  if (isKnown && !extraProps?.forceReload) return;

  if (last?.screen_name) endAnalyticsTimedEvent(String(last.screen_name), last);
  startAnalyticsTimedEvent(String(screen.screen_name || "unknown screen"));
  last = screen;
  analyticsUtilsLogger.debug({ message: `Sent ${SCREEN_VIEW}`, data: screen });
  postAnalyticEvent(SCREEN_VIEW, screen);
}
