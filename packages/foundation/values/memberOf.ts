/** A member of a record from outside, or of a function that has members of its own; nothing of anything else. */
export function memberOf(value: unknown, name: string): unknown {
  const holdsMembers = typeof value === "function" || (typeof value === "object" && value !== null);
  return holdsMembers ? Reflect.get(value, name) : undefined;
}
