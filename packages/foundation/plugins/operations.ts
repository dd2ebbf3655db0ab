export type Operation = (...parameters: unknown[]) => unknown;

const isOperation = (value: unknown): value is Operation => typeof value === "function";

/** A member of a plugin's module, which may be a record of operations or a component with members of its own. */
export function moduleMember(module: unknown, name: string): unknown {
  const holdsMembers =
    typeof module === "function" || (typeof module === "object" && module !== null);
  return holdsMembers ? Reflect.get(module, name) : undefined;
}

/** The core calls only the operations that a plugin's module offers. */
export function moduleOperation(module: unknown, name: string): Operation | undefined {
  const member = moduleMember(module, name);
  return isOperation(member) ? (...parameters) => member.apply(module, parameters) : undefined;
}

/** Some plugins state an answer as a plain value, others as an operation that gives it. */
export function moduleAnswer(module: unknown, name: string, ...parameters: unknown[]): unknown {
  const member = moduleMember(module, name);
  return isOperation(member) ? member.apply(module, parameters) : member;
}
