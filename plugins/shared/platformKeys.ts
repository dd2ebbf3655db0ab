import { fontWord } from "./fontWords";

const SUFFIXES = ["_font_size", "_font_family", "_letter_spacing", "_line_height"];

/** A text's size, font and spacing have a key per platform: the platform's word stands before the last part. */
export function getKeyPerPlatform(key: string, platformWord: string): string {
  if (key.includes(platformWord)) return key;
  let stripped = key;
  let found = "";
  for (const suffix of SUFFIXES) {
    if (!stripped.includes(suffix)) continue;
    stripped = stripped.replace(suffix, "");
    found = suffix;
  }
  return found ? `${stripped}_${platformWord}${found}` : key;
}

const known = new Map<string, string>();

/** The key that the running device has of its own; cells and the player's controls name it alike. */
export function getPlatformKey(key: string): string {
  const word = fontWord("cell");
  if (!word) return key;
  const id = `${word} ${key}`;
  const found = known.get(id) ?? getKeyPerPlatform(key, word);
  known.set(id, found);
  return found;
}
