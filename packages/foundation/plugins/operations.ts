import { memberOf } from "../values/memberOf";

export type Operation = (...parameters: unknown[]) => unknown;

const isOperation = (value: unknown): value is Operation => typeof value === "function";

/** The core calls only the operations that a plugin's module offers. */
export function moduleOperation(module: unknown, name: string): Operation | undefined {
  const member = memberOf(module, name);
  return isOperation(member) ? (...parameters) => member.apply(module, parameters) : undefined;
}

/** Some plugins state an answer as a plain value, others as an operation that gives it. */
export function moduleAnswer(module: unknown, name: string, ...parameters: unknown[]): unknown {
  const member = memberOf(module, name);
  return isOperation(member) ? member.apply(module, parameters) : member;
}
