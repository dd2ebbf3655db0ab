/*
 * Builds single manifest fields from positional arguments, leaving out a label or initial value
 * that is undefined and spreading the details last, so that they can replace anything before them.
 */
import type { ManifestField } from "./fieldTypes";
import { targetsOf } from "./manifest";

/**
 * True also for an undefined or unknown platform, because targetsOf answers "tv" unless the name
 * is in its mobile list.
 */
export const isForTV = (platform: string | undefined) => targetsOf(platform).includes("tv");

/** A field as the layout tool's editor shows it. */
export const field = (
  key: string,
  type: string,
  label?: string,
  initial_value?: unknown,
  details?: object,
): ManifestField => ({
  key,
  type,
  ...(label !== undefined && { label }),
  ...(initial_value !== undefined && { initial_value }),
  ...details,
});

/**
 * Without a value the field still carries initial_value null, since field drops only undefined.
 */
export const number = (key: string, label: string, value: number | null = null, details?: object) =>
  field(key, "number_input", label, value, details);
export const toggle = (key: string, label: string, value: unknown, details?: object) =>
  field(key, "switch", label, value, details);
export const color = (key: string, label: string, value: string, details?: object) =>
  field(key, "color_picker_rgba", label, value, details);

/** Shown only while another field has a value. */
export const when = (key: string, condition_value: unknown) => ({
  rules: "conditional",
  conditional_fields: [{ key, condition_value }],
});
