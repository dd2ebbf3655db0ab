/** The value at a path such as "extensions.section". Inherited members are ignored. */
export function valueAt(data: unknown, path: string | readonly string[]): unknown {
  const steps = typeof path === "string" ? path.split(".") : path;
  return steps.reduce(
    (value: unknown, step) =>
      typeof value === "object" && value !== null && Object.hasOwn(value, step)
        ? Reflect.get(value, step)
        : undefined,
    data,
  );
}
