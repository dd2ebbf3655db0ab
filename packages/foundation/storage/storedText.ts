import { asText } from "../values/text";

/** Stores hold texts: other values are written as JSON. */
export const toStoredText = (value: unknown): string =>
  typeof value === "string" ? value : JSON.stringify(value ?? null);

/**
 * Gives back what was written. A text of digits that a number cannot hold, such as a long user id, stays the
 * text that it is.
 */
export function fromStoredText(text: string | null | undefined): unknown {
  if (text === null || text === undefined) return null;
  try {
    const value: unknown = JSON.parse(text);
    return typeof value === "number" && String(value) !== text ? text : value;
  } catch {
    return text;
  }
}

/** A text that was stored: one of digits comes back as a number. */
export const asStoredText = (value: unknown): string | undefined =>
  asText(typeof value === "number" ? String(value) : value);
