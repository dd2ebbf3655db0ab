import { asText } from "../values/text";

/** The stores only hold texts, so other values are written as JSON. */
export const toStoredText = (value: unknown): string =>
  typeof value === "string" ? value : JSON.stringify(value ?? null);

/**
 * Returns the value that was written. A text of digits that does not fit into a number, such as a long user id, stays
 * a text.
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

/** A text that was stored, even if it consists of digits and was returned as a number. */
export const asStoredText = (value: unknown): string | undefined =>
  asText(typeof value === "number" ? String(value) : value);
