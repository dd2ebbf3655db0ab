import { fontWord } from "./fontWords";

const SUFFIXES = ["_font_size", "_font_family", "_letter_spacing", "_line_height"];

/** The key of a text's size, font or spacing for one platform, whose word is inserted before the last part. */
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

/** The running device's own key; cells and the player's controls use the same names. */
export function getPlatformKey(key: string): string {
  const word = fontWord("cell");
  if (!word) return key;
  const id = `${word} ${key}`;
  const found = known.get(id) ?? getKeyPerPlatform(key, word);
  known.set(id, found);
  return found;
}
