import { createLogger } from "../plugin-utils/logger";
import { PLUGIN_ID } from "./identity";

export const { log_verbose, log_debug, log_info, log_warning, log_error } = createLogger({
  subsystem: PLUGIN_ID,
});
