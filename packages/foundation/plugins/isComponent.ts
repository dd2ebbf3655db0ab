import type { ComponentType } from "react";

/** Whether something can be drawn. Its properties are those that its place in the app promises. */
export const isComponent = <Props>(value: unknown): value is ComponentType<Props> =>
  typeof value === "function" ||
  (typeof value === "object" && value !== null && "$$typeof" in value);
