/*
 * Gives each part that draws screens its own subsystem of the components logger, so their messages
 * can be told apart.
 */
import { componentsLogger } from "@sunvale/foundation/logging/loggers";

export const riverLogger = componentsLogger.addSubsystem("river");
export const generalContentLogger = componentsLogger.addSubsystem("GeneralContentScreen");
export const screenResolverLogger = componentsLogger.addSubsystem("ScreenResolver");
export const componentResolverLogger = componentsLogger.addSubsystem("ComponentResolver");
