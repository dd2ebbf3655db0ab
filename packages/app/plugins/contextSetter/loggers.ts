import { Logger } from "@sunvale/foundation/logging/logger";

export const SYSTEM = "OrvoFrameworkPlugins";
export const PLUGINS = { contextSetter: "orvo-context-setter" } as const;
export const SUBSYSTEM = `plugins/${PLUGINS.contextSetter}`;
export const CATEGORIES = {
  nativeScreen: "ContextSetterNativeScreen",
  errorScreen: "ContextSetterErrorScreen",
} as const;

export { GlintLogLevel } from "@sunvale/foundation/logging/levels";

export const logger = new Logger(SYSTEM, SUBSYSTEM);

const loggers: Record<string, Logger> = { [CATEGORIES.nativeScreen]: logger };

export function addContext(values: Record<string, unknown>): void {
  for (const each of Object.values(loggers)) each.addContext(values);
}
