import { logger } from "../logging/loggers";

const numberUtilsLogger = logger.addSubsystem("NumberUtils");

/** Configuration may contain numbers as texts. A text of blanks is read as 0. */
export function toNumber(value: unknown): number | undefined {
  if (typeof value !== "number" && (typeof value !== "string" || value === "")) return undefined;
  const number = Number(value);
  return Number.isNaN(number) ? undefined : number;
}

/** A size that can be seen; undefined for 0 and below. */
export function toSize(value: unknown): number | undefined {
  const size = toNumber(value) ?? 0;
  return size > 0 ? size : undefined;
}

export const toNumberWithDefault = (fallback: number, value: unknown): number =>
  toNumber(value) ?? fallback;

export const toNumberWithDefaultZero = (value: unknown): number => toNumberWithDefault(0, value);

export function toFiniteNumberWithDefault(fallback: number, value: unknown): number {
  const number = toNumberWithDefault(fallback, value);
  return Number.isFinite(number) ? number : fallback;
}

/** A size that must be given: 0 is refused, as is a text that is not a number. */
export function requireNumber<Key extends string>(
  record: { readonly [Name in Key]?: unknown },
  key: Key,
): number | null {
  const number = toNumber(record[key]);
  if (number) return number;
  numberUtilsLogger.warning(`requireNumber: invalid number value for: ${key}`);
  return null;
}
