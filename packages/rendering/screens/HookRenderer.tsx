/*
 * Draws a running hook plugin's component as a screen and gives it the callback that takes the
 * result. Back answers that callback with success false, except when the hook stands in place of
 * home. On a television the screen also controls the navigation bar.
 */
import { useHookAnalytics } from "@sunvale/foundation/analytics/screenAnalytics";
import { leaveApp } from "@sunvale/foundation/native/tellHost";
import type { HookResult, RunningHook } from "@sunvale/foundation/navigation/hookModel";
import { useBackHandler } from "@sunvale/foundation/navigation/hooks";
import type { Navigator } from "@sunvale/foundation/navigation/model";
import { withNavigator } from "@sunvale/foundation/navigation/withNavigator";
import { isComponent } from "@sunvale/foundation/plugins/isComponent";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { isTV } from "@sunvale/host/platform";
import { useLatest } from "@sunvale/host/useLatest";
import { useCallback, useLayoutEffect } from "react";
import type { FocusNeighbours } from "../model";

export interface HookScreenData {
  callback: (result: HookResult) => void;
  payload: unknown;
  hookPlugin: RunningHook;
}

interface HookRendererProps {
  navigator: Navigator;
  screenData?: HookScreenData;
  focused?: boolean;
  parentFocus?: FocusNeighbours;
}

type HookComponentProps = HookScreenData &
  Pick<HookRendererProps, "focused" | "parentFocus"> & { configuration: unknown };

function HookScreen({
  navigator,
  screenData,
  focused,
  parentFocus,
}: HookRendererProps & { screenData: HookScreenData }) {
  const { callback, payload, hookPlugin } = screenData;
  useHookAnalytics({ screenData });

  // Reading the navigator through latest keeps goBack the same until callback or payload changes,
  // and lets the cleanup below reach the current navigator.
  const latest = useLatest(navigator);
  const goBack = useCallback(() => {
    // Without a home screen there is no way back, so Back leaves the app. The hook is still there when the viewer
    // returns.
    if (latest.current.inPlaceOfHome === "hook") leaveApp();
    else callback({ success: false, payload });
    return true;
  }, [callback, payload]);
  useBackHandler(goBack);

  const isFullScreen = Boolean(memberOf(hookPlugin.module, "presentFullScreen"));
  // A layout effect runs before the screen is painted, so the bar does not flash up over a
  // full-screen hook. The cleanup shows the bar again on unmount, even after a hook that did not
  // hide it.
  useLayoutEffect(() => {
    if (!isTV()) return;
    if (isFullScreen) latest.current.hideNavBar();
    return () => latest.current.showNavBar();
  }, [isFullScreen]);

  const Component = memberOf(hookPlugin.module, "Component");
  // This return comes after the hooks, so Back still works for a plugin that has no component to
  // draw.
  if (!isComponent<HookComponentProps>(Component)) return null;
  return (
    <Component
      callback={callback}
      configuration={hookPlugin.configuration}
      focused={focused}
      hookPlugin={hookPlugin}
      parentFocus={navigator.isNavBarVisible ? parentFocus : {}}
      payload={payload}
    />
  );
}

/** Shows a hook plugin as a screen, until the plugin answers or the viewer presses Back. */
export const HookRenderer = withNavigator(({ screenData, ...props }: HookRendererProps) =>
  screenData ? <HookScreen {...props} screenData={screenData} /> : null,
);
