import { Logger } from "@sunvale/foundation/logging/logger";

/** How players follow the way that a device is held. */
export const hooksLogger = new Logger("hooks", "plugins/player");
