import { coreAppLogger } from "@sunvale/foundation/logging/loggers";
import { sendKiteframeEvent } from "@sunvale/foundation/native/bridge";

/** Some hosts lack the module that hears the app: it must run all the same. */
export function tellHost(...event: Parameters<typeof sendKiteframeEvent>): void {
  try {
    sendKiteframeEvent(...event);
  } catch (error) {
    coreAppLogger.warning({ message: `The host does not hear "${event[0]}"`, data: { error } });
  }
}
