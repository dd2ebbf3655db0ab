import { Logger } from "@sunvale/foundation/logging/logger";
import { logger as pluginsLogger } from "@sunvale/foundation/logging/loggers";

export const logger = new Logger(
  "general",
  "plugins/local-storage-favourites-action",
  pluginsLogger,
);
