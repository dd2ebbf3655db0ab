import { useEffect } from "react";
import { GlintLogLevel, type LogLevel } from "./levels";
import type { Logger, LogRecord } from "./logger";

interface Options extends LogRecord {
  level?: LogLevel | typeof GlintLogLevel.off;
  /** Called after each drawing that may log. */
  logIf?: () => boolean;
}

const OPERATIONS = ["log", "debug", "info", "warning", "error"] as const;

/**
 * Logs a record once the component is drawn, and again whenever a dependency has changed. It is for plugins from
 * outside; the app's own components call their loggers directly.
 */
export function useLogger(
  logger: Logger | null | undefined,
  { level = GlintLogLevel.verbose, logIf = () => true, ...record }: Options,
  dependencies: readonly unknown[] = [],
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller says which changes are worth a record
  useEffect(() => {
    if (logger && level !== GlintLogLevel.off && logIf()) logger[OPERATIONS[level]](record);
  }, [...dependencies]);
}
