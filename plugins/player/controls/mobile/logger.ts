import { logger as plugins } from "@sunvale/foundation/logging/loggers";

export const logger = plugins.addSubsystem("plugins/mobile-transport-controls");
