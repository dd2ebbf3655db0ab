/*
 * Wraps a logger in functions that need no `this`, so they can be spread into other objects, as
 * the context value does.
 */
import { Logger } from "./logger";

export interface LoggerService {
  log_verbose(message: string, data?: unknown): void;
  log_debug(message: string, data?: unknown): void;
  log_info(message: string, data?: unknown): void;
  log_error(message: string, data?: unknown): void;
  log_warning(message: string, data?: unknown): void;
}

/** A logger's operations as plain functions of a text and its data. */
export const logFunctions = (logger: Logger): LoggerService => ({
  // The lowest level is called `log` on the logger. Omitted data becomes null, so the record has
  // the field either way.
  log_verbose: (message, data = null) => logger.log({ message, data }),
  log_debug: (message, data = null) => logger.debug({ message, data }),
  log_info: (message, data = null) => logger.info({ message, data }),
  log_error: (message, data = null) => logger.error({ message, data }),
  log_warning: (message, data = null) => logger.warning({ message, data }),
});

/**
 * Each name falls back by itself, and the outer default allows a call without arguments.
 */
export const createLoggerService = ({ category = "General", subsystem = "MyPlugin" } = {}) =>
  logFunctions(new Logger(category, subsystem));
