import { isNotNil } from "./nil";

/** Feeds write a single item without a list around it, and none by leaving it out. */
export const asList = (value: unknown): unknown[] =>
  Array.isArray(value) ? value : [value].filter(isNotNil);
