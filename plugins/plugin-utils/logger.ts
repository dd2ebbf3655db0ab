export type { LoggerService } from "@sunvale/foundation/logging/logFunctions";
export { createLoggerService as createLogger } from "@sunvale/foundation/logging/logFunctions";
