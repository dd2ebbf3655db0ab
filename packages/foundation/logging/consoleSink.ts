import type { Sink } from "./glintCore";

const OPERATIONS = ["debug", "debug", "info", "warn", "error"] as const;

/** Shows the log in the developer's console. */
export const consoleSink: Sink = ({ level, event }) => {
  const { category, subsystem, message, ...details } = event;
  // Analytics events have no subsystem.
  const source = [category, subsystem].filter(Boolean).join(" ") || "event";
  console[OPERATIONS[level]](`[${source}]`, message, details);
};
