import { coreAppLogger } from "../logging/loggers";
import { KITEFRAME_EVENTS, sendKiteframeEvent } from "./bridge";

/** Some hosts lack the module that hears the app: it must run all the same. */
export function tellHost(...event: Parameters<typeof sendKiteframeEvent>): void {
  try {
    sendKiteframeEvent(...event);
  } catch (error) {
    coreAppLogger.warning({ message: `The host does not hear "${event[0]}"`, data: { error } });
  }
}

export const leaveApp = () =>
  tellHost(KITEFRAME_EVENTS.MOVE_APP_TO_BACKGROUND, { MOVE_APP_TO_BACKGROUND: true });
