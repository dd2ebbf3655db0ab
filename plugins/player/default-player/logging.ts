/*
 * Makes the loggers of the default player: a missing or empty subsystem gives null, any other
 * gives a logger that carries the shared constant. Callers that pass the constant itself get a
 * non-null type and need no check.
 */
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

/** Returns null without a subsystem. All loggers of the default player share one subsystem. */
export function createLogger(options: LoggerOptions & { subsystem: typeof Subsystem }): Logger;
export function createLogger(options: LoggerOptions): Logger | null;
export function createLogger({ category, subsystem }: LoggerOptions): Logger | null {
  return subsystem ? new Logger(category ?? "", Subsystem) : null;
}
