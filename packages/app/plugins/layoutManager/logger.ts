import { logger } from "@sunvale/foundation/logging/loggers";

export const LAYOUT_MANAGER_PLUGIN_ID = "layout_manager";
export const pluginLogger = logger.addSubsystem(LAYOUT_MANAGER_PLUGIN_ID);
