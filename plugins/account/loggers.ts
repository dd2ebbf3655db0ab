import { Logger } from "@sunvale/foundation/logging/logger";
import { createLogger } from "../plugin-utils/logger";
import { PLUGIN_ID } from "./identity";

/** For the account screen, its configuration and the logins that it shows. */
export const screenLogger = new Logger("general", `plugins/${PLUGIN_ID}`);

/** For finding the login plugin and its screen. */
export const { log_debug, log_error, log_info, log_verbose, log_warning } = createLogger({
  subsystem: PLUGIN_ID,
});
