/*
 * Holds the choices for the select fields of texts, and the spacing names from which labels, keys
 * and default names are derived.
 */
import { capitalize } from "./naming";

const asOptions = (...values: string[]) =>
  values.map((value) => ({ text: capitalize(value), value }));

export const DATA_KEYS = [
  "summary",
  "title",
  "published",
  "updated",
  "author.name",
  "extensions.section",
  "other",
].map((value) => ({ text: value, value }));
export const ALIGNMENTS = asOptions("left", "right", "center");
export const TRANSFORMS = asOptions("default", "uppercase", "lowercase", "capitalize");
/**
 * Bare strings, where TRANSFORMS has text and value pairs; the TV menu label uses these.
 */
export const PLAIN_TRANSFORMS = ["default", "uppercase", "lowercase", "capitalize"];

export const SPACING_KEYS = [
  "margin top",
  "margin right",
  "margin bottom",
  "margin left",
  "padding top",
  "padding right",
  "padding bottom",
  "padding left",
];
