import type { ComponentType } from "react";
import type { AnalyticsSenders, TapContext } from "./senders";
import { useAnalytics } from "./useAnalytics";

/**
 * Hands the analytics senders to a component as properties. It is for class components of plugins from outside, which
 * cannot call `useAnalytics`.
 */
export const withAnalyticsFunctions = <Props extends object>(
  Component: ComponentType<Props & AnalyticsSenders>,
) =>
  function WithAnalyticsFunctions(props: Props & TapContext) {
    return <Component {...props} {...useAnalytics(props)} />;
  };
