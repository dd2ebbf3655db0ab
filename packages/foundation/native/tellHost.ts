import { coreAppLogger } from "../logging/loggers";
import { KITEFRAME_EVENTS, sendKiteframeEvent } from "./bridge";

/** Sends an event to the host. The app must also run on hosts without the module for it. */
export function tellHost(...event: Parameters<typeof sendKiteframeEvent>): void {
  try {
    sendKiteframeEvent(...event);
  } catch (error) {
    coreAppLogger.warning({ message: `The host does not hear "${event[0]}"`, data: { error } });
  }
}

export const leaveApp = () =>
  tellHost(KITEFRAME_EVENTS.MOVE_APP_TO_BACKGROUND, { MOVE_APP_TO_BACKGROUND: true });
