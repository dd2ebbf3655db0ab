import type { ComponentType } from "react";

/** Whether a value can be drawn. The type of its properties is the caller's assumption. */
export const isComponent = <Props>(value: unknown): value is ComponentType<Props> =>
  typeof value === "function" ||
  (typeof value === "object" && value !== null && "$$typeof" in value);
