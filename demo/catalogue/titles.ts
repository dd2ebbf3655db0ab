/*
 * Reads the translated words from text files beside this module and joins them with the facts to
 * make the list of titles. This happens synchronously at import, so a missing file makes the
 * import fail.
 */
import { readFileSync } from "node:fs";
import type { Language } from "@sunvale/config/service/texts";
import { FACTS, type Genre } from "./facts";

export interface Words {
  title: string;
  summary: string;
}

export type Translated = Record<Language, Words>;

export interface Title {
  id: string;
  genres: Genre[];
  year: number;
  minutes: number;
  /** The number of episodes in each season; none for a film. */
  seasons: number[];
  words: Translated;
}

/** Reads a file with one line for each item: its id, title and summary. */
export function readWords(name: string): ReadonlyMap<string, Translated> {
  const read = (language: Language) => {
    const file = new URL(`${name}.${language}.txt`, import.meta.url);
    // The filter drops empty lines, such as the one after a final line break.
    const lines = readFileSync(file, "utf8").split("\n").filter(Boolean);
    return new Map(
      lines.map((line) => {
        const [id = "", title = "", summary = ""] = line.split(" | ");
        return [id, { title, summary }];
      }),
    );
  };
  const [spanish, hebrew] = [read("es"), read("he")];
  // The English file decides which ids exist and in which order; a missing translation falls back
  // to the English words.
  return new Map(
    [...read("en")].map(([id, en]) => [
      id,
      { en, es: spanish.get(id) ?? en, he: hebrew.get(id) ?? en },
    ]),
  );
}

const words = readWords("titles");

export const titles: readonly Title[] = FACTS.flatMap(
  ([id, genres, year, , minutes, seasons = []]) => {
    const known = words.get(id);
    // A fact without English words yields no title.
    return known ? [{ id, genres, year, minutes, seasons, words: known }] : [];
  },
);

export const isSeries = ({ seasons }: Title) => seasons.length > 0;
