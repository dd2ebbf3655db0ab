import { Logger } from "@sunvale/foundation/logging/logger";
import { createLogger } from "../plugin-utils/logger";
import { PLUGIN_ID } from "./identity";

/** For the screen, what it is configured with and the logins that it shows. */
export const screenLogger = new Logger("general", `plugins/${PLUGIN_ID}`);

/** For the choice among the logins. */
export const { log_debug, log_error, log_info, log_verbose, log_warning } = createLogger({
  subsystem: PLUGIN_ID,
});
