import { Logger } from "@sunvale/foundation/logging/logger";

export const Categories = {
  PLAYER: "player",
  GENERAL: "general",
  ANALYTICS: "analytics",
  DRM: "drm",
  NATIVE: "native",
} as const;

export const Subsystem = "plugins/default-player";

interface LoggerOptions {
  category?: (typeof Categories)[keyof typeof Categories];
  subsystem?: string;
}

/** Everything that the default player logs comes from one subsystem; without any there is no logger. */
export function createLogger(options: LoggerOptions & { subsystem: typeof Subsystem }): Logger;
export function createLogger(options: LoggerOptions): Logger | null;
export function createLogger({ category, subsystem }: LoggerOptions): Logger | null {
  return subsystem ? new Logger(category ?? "", Subsystem) : null;
}
