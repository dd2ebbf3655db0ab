import { Logger } from "@sunvale/foundation/logging/logger";

/** Logs how players follow the device's orientation. */
export const hooksLogger = new Logger("hooks", "plugins/player");
