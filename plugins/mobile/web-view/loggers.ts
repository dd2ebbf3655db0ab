/*
 * Gives the web view's log entries a subsystem of their own.
 */
import { logger } from "@sunvale/foundation/logging/loggers";

export const webviewLogger = logger.addSubsystem("WebviewScreen");
