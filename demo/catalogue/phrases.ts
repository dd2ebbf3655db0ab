/*
 * Holds the catalogue's fixed phrases in each language. Phrases that contain a number or a search
 * query are functions, so that each language decides on its own word order, plural and
 * abbreviations. The types make the compiler demand every phrase and every genre in every
 * language, so a new member of Phrases has to be added to all of the translations at once.
 */
import type { Language } from "@sunvale/config/service/texts";
import type { Genre } from "./facts";

export interface Phrases {
  /**
   * Keyed by the genre's id, which stays the same in all languages; only the value is meant for
   * display.
   */
  genres: Record<Genre, string>;
  minutes: (count: number) => string;
  seasons: (count: number) => string;
  season: (number: number) => string;
  /**
   * The short form for a single episode, with both numbers, as in "S2 E5".
   */
  episode: (season: number, number: number) => string;
  showAll: string;
  related: string;
  /** The heading of the stories about titles. */
  behind: string;
  channels: string;
  episodes: string;
  /**
   * Goes with what the viewer has already started.
   */
  begun: string;
  /** The heading of episodes in search results. */
  found: string;
  /** The message of a search without results. */
  nothing: (query: string) => string;
  week: string;
  rank: (place: number) => string;
  fresh: string;
  live: string;
}

/**
 * A lookup by a valid Language needs no fallback, since no language may be left out.
 */
export const PHRASES: Record<Language, Phrases> = {
  en: {
    genres: {
      drama: "Drama",
      crime: "Crime",
      comedy: "Comedy",
      "science-fiction": "Science fiction",
      adventure: "Adventure",
      romance: "Romance",
      family: "Family",
      documentary: "Documentary",
      history: "History",
      thriller: "Thriller",
    },
    minutes: (count) => `${count} min`,
    // Only 1 takes the singular; 0 gives "0 seasons".
    seasons: (count) => (count === 1 ? "1 season" : `${count} seasons`),
    season: (number) => `Season ${number}`,
    episode: (season, number) => `S${season} E${number}`,
    showAll: "Show all",
    related: "More like this",
    behind: "Behind the scenes",
    channels: "Live now",
    episodes: "One episode before bed",
    begun: "Continue watching",
    found: "Episodes",
    nothing: (query) => `Nothing found for “${query}”`,
    week: "The week's favourites",
    rank: (place) => `Number ${place} this week`,
    fresh: "New",
    live: "Live",
  },
  es: {
    genres: {
      drama: "Drama",
      crime: "Crimen",
      comedy: "Comedia",
      "science-fiction": "Ciencia ficción",
      adventure: "Aventura",
      romance: "Romance",
      family: "Familia",
      documentary: "Documental",
      history: "Historia",
      thriller: "Suspense",
    },
    minutes: (count) => `${count} min`,
    seasons: (count) => (count === 1 ? "1 temporada" : `${count} temporadas`),
    season: (number) => `Temporada ${number}`,
    // The letter follows the Spanish word "temporada", so season 2, episode 5 is "T2 E5".
    episode: (season, number) => `T${season} E${number}`,
    showAll: "Ver todo",
    related: "Títulos similares",
    behind: "Entre bastidores",
    channels: "Ahora en directo",
    episodes: "Un episodio antes de dormir",
    begun: "Seguir viendo",
    found: "Episodios",
    nothing: (query) => `No hay resultados para “${query}”`,
    week: "Lo más visto de la semana",
    rank: (place) => `Número ${place} de la semana`,
    fresh: "Nuevo",
    live: "En directo",
  },
  he: {
    genres: {
      drama: "דרמה",
      crime: "פשע",
      comedy: "קומדיה",
      "science-fiction": "מדע בדיוני",
      adventure: "הרפתקאות",
      romance: "רומנטיקה",
      family: "לכל המשפחה",
      documentary: "תיעודי",
      history: "היסטוריה",
      thriller: "מתח",
    },
    minutes: (count) => `${count} דק׳`,
    // Hebrew puts "one" after the noun, so the singular is a whole phrase of its own, without the
    // digit.
    seasons: (count) => (count === 1 ? "עונה אחת" : `${count} עונות`),
    season: (number) => `עונה ${number}`,
    // Shortens the Hebrew words for season and episode to their first letters.
    episode: (season, number) => `ע${season} פ${number}`,
    showAll: "לרשימה המלאה",
    related: "עוד כאלה",
    behind: "מאחורי הקלעים",
    channels: "עכשיו בשידור חי",
    episodes: "פרק אחד לפני השינה",
    begun: "להמשיך לצפות",
    found: "פרקים",
    // Uses the Hebrew quotation mark, which is the same on both sides, unlike the curly pair
    // above.
    nothing: (query) => `לא נמצאו תוצאות עבור ״${query}״`,
    week: "הנצפים של השבוע",
    rank: (place) => `מקום ${place} השבוע`,
    fresh: "חדש",
    live: "שידור חי",
  },
};
