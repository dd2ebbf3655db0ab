import { fontWord } from "../../../shared/fontWords";

const SUFFIXES = ["_font_size", "_font_family", "_letter_spacing", "_line_height"];

/** One configuration holds the fonts of several televisions, each under keys with its word. */
export function getKeyPerPlatform(key: string, word: string): string {
  if (key.includes(word)) return key;
  const found = SUFFIXES.filter((suffix) => key.includes(suffix));
  if (found.length === 0) return key;
  const stem = found.reduce((rest, suffix) => rest.replace(suffix, ""), key);
  return `${stem}_${word}${found.at(-1)}`;
}

export function getPlatformKey(key: string): string {
  const word = fontWord("controls");
  return word ? getKeyPerPlatform(key, word) : key;
}

export const getValue = (key: string, values: Readonly<Record<string, unknown>>): unknown =>
  values[key] ?? null;

export type Lookup = (key: string) => unknown;

/** What is configured for this television, else for all. */
export const lookupIn =
  (values: Readonly<Record<string, unknown>>): Lookup =>
  (key) =>
    getValue(getPlatformKey(key), values) || getValue(key, values);
