import { isNotNil } from "./nil";

/** Feeds may hold a single item without a list around it, and leave out an empty list. */
export const asList = (value: unknown): unknown[] =>
  Array.isArray(value) ? value : [value].filter(isNotNil);
