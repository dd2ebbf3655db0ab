/**
 * The record's own value with this name. A name from outside, such as the type of an entry, may also be one that every
 * record inherits: "constructor", for example.
 */
export const ownMember = <Value>(
  record: Readonly<Record<string, Value>> | null | undefined,
  name: string | null | undefined,
): Value | undefined =>
  record && typeof name === "string" && Object.hasOwn(record, name) ? record[name] : undefined;
