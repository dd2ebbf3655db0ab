import { isSeries, readWords, type Title, type Translated, titles } from "./titles";

export interface Episode {
  id: string;
  series: Title;
  season: number;
  number: number;
  /** The number of the series' picture that it shows. */
  picture: number;
  isLast: boolean;
  words: Translated;
}

/** How many pictures the episodes of one series share. */
export const PICTURES = 6;

/** Episode titles that suit any series; none is used twice in one. */
const CHAPTERS = [...readWords("episodes").values()];

export function episodesOf(series: Title): Episode[] {
  const first = titles.indexOf(series) * 7;
  const numbers = series.seasons.flatMap((length, season) =>
    Array.from({ length }, (_, number) => ({ season: season + 1, number: number + 1 })),
  );
  return numbers.flatMap(({ season, number }, index) => {
    const words = CHAPTERS[(first + index) % CHAPTERS.length];
    const id = `${series.id}-${season}-${number}`;
    const picture = (index % PICTURES) + 1;
    const isLast = index === numbers.length - 1;
    return words ? [{ id, series, season, number, picture, isLast, words }] : [];
  });
}

export const episodes: readonly Episode[] = titles.filter(isSeries).flatMap(episodesOf);
