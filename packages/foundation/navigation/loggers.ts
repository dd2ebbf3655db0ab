/*
 * Creates the subsystem loggers for hooks and UI helpers under the shared one.
 */
import { utilsLogger } from "../logging/loggers";

export const hooksManagerLogger = utilsLogger.addSubsystem("hooksManager");
export const uiUtilsLogger = utilsLogger.addSubsystem("uiUtils");
