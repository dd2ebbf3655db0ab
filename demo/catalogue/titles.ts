import { readFileSync } from "node:fs";
import type { Language } from "@sunvale/config/service/texts";
import { FACTS } from "./facts";

export type Genre =
  | "drama"
  | "crime"
  | "comedy"
  | "science-fiction"
  | "adventure"
  | "romance"
  | "family"
  | "documentary"
  | "history"
  | "thriller";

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

/** A file of words has one line for each thing: its id, its title and its summary. */
export function readWords(name: string): (id: string) => Translated {
  const words = (language: Language) => {
    const file = new URL(`${name}.${language}.txt`, import.meta.url);
    const lines = readFileSync(file, "utf8").split("\n").filter(Boolean);
    return new Map(
      lines.map((line) => {
        const [id = "", title = "", summary = ""] = line.split(" | ");
        return [id, { title, summary }];
      }),
    );
  };
  const languages = { en: words("en"), es: words("es"), he: words("he") };
  return (id) => {
    const of = (language: Language) => {
      const found = languages[language].get(id);
      if (!found) throw new Error(`"${id}" has no words in "${language}"`);
      return found;
    };
    return { en: of("en"), es: of("es"), he: of("he") };
  };
}

const wordsOf = readWords("words");

export const titles: readonly Title[] = FACTS.map(([id, genres, year, minutes, seasons = []]) => ({
  id,
  genres,
  year,
  minutes,
  seasons,
  words: wordsOf(id),
}));

export const isSeries = ({ seasons }: Title) => seasons.length > 0;
