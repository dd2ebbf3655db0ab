/** The member of a record or a function; undefined for any other value. */
export function memberOf(value: unknown, name: string): unknown {
  const holdsMembers = typeof value === "function" || (typeof value === "object" && value !== null);
  return holdsMembers ? Reflect.get(value, name) : undefined;
}
