import { subscriber } from "@sunvale/foundation/events/emitter";
import { useLatest } from "@sunvale/host/useLatest";
import { type RefObject, useEffect } from "react";

const RECEIVED_FOCUS = "TOP_MENU_RECEIVED_FOCUS";

const events = subscriber<{ [RECEIVED_FOCUS]: [] }>();

/** Tells the screen below that the top menu has the focus. */
export const topMenuFocusManager = {
  subscribeOnReceiveFocus(callback: () => void) {
    events.on(RECEIVED_FOCUS, callback);
  },
  unsubscribeOnReceiveFocus(callback: () => void) {
    events.removeHandler(RECEIVED_FOCUS, callback);
  },
  postTopMenuReceivedFocus() {
    events.invokeHandler(RECEIVED_FOCUS);
  },
};

type ScrollingList = RefObject<{
  scrollToOffset?: (target: { offset: number; animated: boolean }) => void;
} | null>;

/** Scrolls a list back to its start when the menu gets the focus, or calls a function that does so. */
export function useTopMenuFocusSubscription(target: ScrollingList | (() => void)): void {
  const latest = useLatest(target);
  useEffect(() => {
    const call = () => {
      const { current } = latest;
      if (typeof current === "function") current();
      else current.current?.scrollToOffset?.({ offset: 0, animated: true });
    };
    topMenuFocusManager.subscribeOnReceiveFocus(call);
    return () => topMenuFocusManager.unsubscribeOnReceiveFocus(call);
  }, []);
}
