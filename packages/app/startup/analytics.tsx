import { AnalyticsProvider } from "@sunvale/foundation/analytics/AnalyticsProvider";
import type { ComponentType } from "react";

/** The analytics senders at the top of the app. */
export const withAnalyticsProvider = <Props extends object>(Component: ComponentType<Props>) =>
  function WithAnalytics(props: Props) {
    return (
      <AnalyticsProvider>
        <Component {...props} />
      </AnalyticsProvider>
    );
  };
