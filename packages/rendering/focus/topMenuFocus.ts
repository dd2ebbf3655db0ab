import { subscriber } from "@sunvale/foundation/events/emitter";
import { useLatest } from "@sunvale/host/useLatest";
import { useEffect } from "react";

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

/** Lets a screen scroll back to its top when the menu gets the focus. */
export function useTopMenuFocusSubscription(onReceiveFocus: () => void): void {
  const latest = useLatest(onReceiveFocus);
  useEffect(() => {
    const call = () => latest.current();
    topMenuFocusManager.subscribeOnReceiveFocus(call);
    return () => topMenuFocusManager.unsubscribeOnReceiveFocus(call);
  }, []);
}
