import { isSeries, readWords, type Title, type Translated, titles } from "./titles";

export interface Episode {
  id: string;
  series: Title;
  season: number;
  number: number;
  words: Translated;
}

/** Names that suit any story; the episodes of one series never share one. */
const NAMES = Array.from({ length: 60 }, (_, index) => `${index + 1}`);
const wordsOf = readWords("episodes");

export const episodesOf = (series: Title): Episode[] => {
  const first = titles.indexOf(series) * 7;
  let count = 0;
  return series.seasons.flatMap((length, season) =>
    Array.from({ length }, (_, number): Episode => {
      const name = NAMES[(first + count++) % NAMES.length] ?? "";
      return {
        id: `${series.id}-${season + 1}-${number + 1}`,
        series,
        season: season + 1,
        number: number + 1,
        words: wordsOf(name),
      };
    }),
  );
};

export const episodes: readonly Episode[] = titles.filter(isSeries).flatMap(episodesOf);
