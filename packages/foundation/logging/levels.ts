/** The levels by name, and their names by number. */
export const GlintLogLevel = {
  verbose: 0,
  debug: 1,
  info: 2,
  warning: 3,
  warn: 3,
  error: 4,
  off: 100,
  0: "verbose",
  1: "debug",
  2: "info",
  3: "warn",
  4: "error",
  100: "off",
} as const;

/**
 * Leaves out 100, so no record can itself have the level `off`.
 */
export type LogLevel = 0 | 1 | 2 | 3 | 4;
export type ToastLogLevel = "off" | "verbose" | "debug" | "info" | "warning" | "error";

const TOAST_LEVELS: ReadonlyMap<unknown, number> = new Map<ToastLogLevel, number>([
  ["verbose", GlintLogLevel.verbose],
  ["debug", GlintLogLevel.debug],
  ["info", GlintLogLevel.info],
  ["warning", GlintLogLevel.warning],
  ["error", GlintLogLevel.error],
]);

/**
 * Needs `??`, because `verbose` is 0 and `||` would turn it into `off`. Unknown names such as
 * `loud` give 100, above every record's level.
 */
export const toastLevelToLogLevel = (level: string | null | undefined): number =>
  TOAST_LEVELS.get(level) ?? GlintLogLevel.off;
