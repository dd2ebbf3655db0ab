/*
 * Separate log channels for cells, two under the components logger and one under the utilities
 * logger.
 */
import { componentsLogger, utilsLogger } from "@sunvale/foundation/logging/loggers";

export const masterCellLogger = componentsLogger.addSubsystem("MasterCell");
export const cellRendererLogger = componentsLogger.addSubsystem("CellRendererResolver");
export const cellUtilsLogger = utilsLogger.addSubsystem("cellUtils");
