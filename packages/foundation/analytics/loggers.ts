import { logFunctions } from "../logging/logFunctions";
import { utilsLogger } from "../logging/loggers";

export const analyticsUtilsLogger = utilsLogger.addSubsystem("analytics");
export const playerAnalyticsLogger = analyticsUtilsLogger.addSubsystem("playerAnalytics");

export const { log_verbose, log_debug, log_info, log_warning, log_error } =
  logFunctions(analyticsUtilsLogger);
