/** Only real booleans count: the texts "true" and "false" and the numbers 1 and 0 do not. */
export const toBoolean = (value: unknown): boolean | undefined =>
  typeof value === "boolean" ? value : undefined;

export const toBooleanWithDefault =
  (fallback: boolean) =>
  (value: unknown): boolean =>
    toBoolean(value) ?? fallback;

export const toBooleanWithDefaultTrue = toBooleanWithDefault(true);
export const toBooleanWithDefaultFalse = toBooleanWithDefault(false);

/** Feeds and configuration also write a switch that is on as a text or a number. */
export const getBoolFromConfigValue = (value: unknown): boolean =>
  value === true || value === "true" || value === 1 || value === "1";
