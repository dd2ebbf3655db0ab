import { ownMember } from "@sunvale/config/values/ownMember";
import { isTV } from "@sunvale/host/platform";
import { useCallback, useEffect } from "react";
import { usePrevious } from "../hooks/renders";
import { useContentTypes } from "../navigation/hooks";
import { entryType } from "../navigation/itemTypes";
import { useNavigation } from "../navigation/navigationContext";
import { moduleOperation } from "../plugins/operations";
import { usePickFromState } from "../store/storeHooks";
import { memberOf } from "../values/memberOf";
import { getAnalyticsScreenPropertiesFromScreenData } from "./screenProperties";
import { useAnalytics } from "./useAnalytics";

function useSendScreen(): (screenData: unknown) => void {
  const { sendScreenEvent } = useAnalytics();
  return useCallback(
    (screenData) =>
      sendScreenEvent({
        analyticsScreenData: getAnalyticsScreenPropertiesFromScreenData(screenData),
      }),
    [sendScreenEvent],
  );
}

/** Reports the topmost screen. The screens of hooks and tabs are reported by the functions below. */
export function useScreenAnalytics({
  screenType,
  screenId,
  screenData,
}: {
  screenType: string;
  screenId: string;
  screenData?: unknown;
}): void {
  const { activeRiver, videoModalState } = useNavigation();
  const send = useSendScreen();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a screen comes to the top when one of these changes
  useEffect(() => {
    if (memberOf(screenData, "hookPlugin")) return;
    const isOnTop = screenId === activeRiver?.id || (screenType === "playable" && isTV());
    if (isOnTop) send(screenData);
  }, [activeRiver, videoModalState.visible]);
}

/** Reports the screen of a hook that can also work in the background. */
export function useHookAnalytics({ screenData }: { screenData: unknown }): void {
  const hook = memberOf(screenData, "hookPlugin");
  const send = useSendScreen();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each hook's screen is reported once
  useEffect(() => {
    if (moduleOperation(memberOf(hook, "module"), "runInBackground")) send(screenData);
  }, [memberOf(hook, "screen_id")]);
}

/** The entry in the video modal, with the screen that it plays on. */
export function useVideoModalScreenData(): object | null {
  const { item } = useNavigation().videoModalState;
  const { rivers } = usePickFromState("rivers");
  const mapped = ownMember(useContentTypes(), item && entryType(item));
  const targetScreen = ownMember(rivers, mapped?.screen_id);
  return item && { ...item, targetScreen };
}

/** Reports the visible screen when the video modal grows or shrinks; returns a function that reports it on demand. */
export function useVideoModalAnalytics(): () => void {
  const { screenData, videoModalState } = useNavigation();
  const { mode } = videoModalState;
  const previous = usePrevious(mode);
  const modalData = useVideoModalScreenData();
  const send = useSendScreen();
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a change of size shows another screen
  useEffect(() => {
    if (previous === "MAXIMIZED" && mode === "MINIMIZED") send(screenData);
    if (!previous || (previous === "MINIMIZED" && mode === "MAXIMIZED")) send(modalData);
  }, [mode]);
  return () => send(modalData);
}

/** Reports the tab that is shown within a screen. */
export function useTabScreenAnalytics({ activeTab }: { activeTab?: unknown }): void {
  const nested = useNavigation().data?.nested;
  const previous = usePrevious(nested);
  const send = useSendScreen();
  // biome-ignore lint/correctness/useExhaustiveDependencies: another tab, or other content in it, is another screen
  useEffect(() => {
    if (nested && nested !== previous) send({ targetScreen: nested.screen, ...nested.entry });
  }, [activeTab, nested]);
}
