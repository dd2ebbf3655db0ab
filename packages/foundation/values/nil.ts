export const isNotNil = <Value>(value: Value): value is NonNullable<Value> =>
  value !== null && value !== undefined;

export const isAnyNil = (values: readonly unknown[]): boolean => !values.every(isNotNil);
