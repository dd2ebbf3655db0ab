import { Logger } from "@sunvale/foundation/logging/logger";

export const logger = new Logger("general", "plugins/local-storage-favourites-action");
