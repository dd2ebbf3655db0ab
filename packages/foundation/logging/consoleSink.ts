import type { Sink } from "./glintCore";

const OPERATIONS = ["debug", "debug", "info", "warn", "error"] as const;

/** The number of characters that a built app shows of a record's details. */
const LONGEST = 2000;

/**
 * Shows the log in the developer's console. A console keeps what it has shown, so a built app gives it texts: it would
 * keep whole feeds otherwise.
 */
export const consoleSink: Sink = ({ level, event }) => {
  const { category, subsystem, message, ...details } = event;
  // Analytics events have no subsystem.
  const source = [category, subsystem].filter(Boolean).join(" ") || "event";
  const shown = __DEV__ ? details : JSON.stringify(details).slice(0, LONGEST);
  console[OPERATIONS[level]](`[${source}]`, message, shown);
};
