import { memberOf } from "../values/memberOf";

export type Operation = (...parameters: unknown[]) => unknown;

const isOperation = (value: unknown): value is Operation => typeof value === "function";

/** The function of a module with this name; undefined if the module has none. */
export function moduleOperation(module: unknown, name: string): Operation | undefined {
  const member = memberOf(module, name);
  return isOperation(member) ? (...parameters) => member.apply(module, parameters) : undefined;
}

/** Some plugins have a plain value, others a function that returns it. */
export function moduleAnswer(module: unknown, name: string, ...parameters: unknown[]): unknown {
  const member = memberOf(module, name);
  return isOperation(member) ? member.apply(module, parameters) : member;
}
