import { coreAppLogger } from "@sunvale/foundation/logging/loggers";

export const navigatorLogger = coreAppLogger.addSubsystem("Navigator");
