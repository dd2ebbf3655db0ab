import { asText } from "../values/text";

/** The stores only hold texts, so other values are written as JSON; a date as its text, without JSON's quotes. */
export function toStoredText(value: unknown): string {
  const plain = value instanceof Date ? value.toJSON() : value;
  return typeof plain === "string" ? plain : JSON.stringify(plain ?? null);
}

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
