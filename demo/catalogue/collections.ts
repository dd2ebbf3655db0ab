/*
 * Groups the catalogue's titles into collections, each made of translated names and a test that a
 * title must pass. The tests are small functions, some of them combined from others, and they run
 * only when a collection is requested, so one title can appear in several. The result keeps the
 * catalogue's order but is rotated by an amount that depends on the id and the number of matches,
 * so equal requests get equal lists.
 */
import type { CollectionId } from "@sunvale/config/service/feeds";
import type { Language } from "@sunvale/config/service/texts";
import type { Genre } from "./facts";
import { isSeries, type Title, titles } from "./titles";

interface Collection {
  names: Record<Language, string>;
  has: (title: Title) => boolean;
}

/**
 * The names must come in the order English, Spanish, Hebrew; all are strings, so the compiler
 * can't notice a swap.
 */
const named = (en: string, es: string, he: string, has: Collection["has"]): Collection => ({
  names: { en, es, he },
  has,
});

const isFilm = (title: Title) => !isSeries(title);
/**
 * One shared genre is enough: of("thriller", "crime") accepts a title with the genres drama and
 * thriller.
 */
const of =
  (...genres: Genre[]) =>
  (title: Title) =>
    title.genres.some((genre) => genres.includes(genre));
/**
 * The second test runs only for titles that pass the first.
 */
const both =
  (one: Collection["has"], other: Collection["has"]): Collection["has"] =>
  (title) =>
    one(title) && other(title);
/** A seemingly arbitrary selection, the same at every start. */
const chosen = (part: number, parts: number) => (title: Title) =>
  [...title.id].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % parts === part;

/**
 * The type demands an entry for every CollectionId. For chosen, the character codes of an id are
 * added up: those of "the-ninth-bell" make 1371, which leaves 1 when divided by 5 and 3 when
 * divided by 4. So it belongs to the originals, but not to trending or awarded.
 */
const COLLECTIONS: Record<CollectionId, Collection> = {
  all: named("All titles", "Catálogo", "כל הכותרים", () => true),
  films: named("Films", "Películas", "סרטים", isFilm),
  series: named("Series", "Series", "סדרות", isSeries),
  trending: named("Trending now", "Tendencias", "הכי חם עכשיו", chosen(0, 4)),
  new: named("New on Sunvale", "Novedades en Sunvale", "חדש בסאנווייל", ({ year }) => year > 2023),
  originals: named(
    "Sunvale Originals",
    "Originales de Sunvale",
    "המקוריים של סאנווייל",
    chosen(1, 5),
  ),
  thrillers: named(
    "On the edge of your seat",
    "Al borde del asiento",
    "על קצה הכיסא",
    of("thriller", "crime"),
  ),
  worlds: named("Other worlds", "Otros mundos", "עולמות אחרים", of("science-fiction")),
  family: named("For the whole family", "Para toda la familia", "לכל המשפחה", of("family")),
  "true-stories": named(
    "True stories",
    "Historias reales",
    "סיפורים אמיתיים",
    of("documentary", "history"),
  ),
  light: named("Something light", "Algo ligero", "משהו קליל", of("comedy")),
  awarded: named(
    "Festival favourites",
    "Favoritas de festival",
    "חביבי הפסטיבלים",
    both(isFilm, chosen(2, 4)),
  ),
  adventures: named("Far from home", "Lejos de casa", "רחוק מהבית", both(isFilm, of("adventure"))),
  love: named("Love, mostly", "Amor, sobre todo", "בעיקר אהבה", both(isFilm, of("romance"))),
  classics: named(
    "Before 2000",
    "Antes del 2000",
    "לפני שנות האלפיים",
    both(isFilm, ({ year }) => year < 2000),
  ),
  "short-films": named(
    "Under a hundred minutes",
    "Menos de cien minutos",
    "פחות ממאה דקות",
    both(isFilm, ({ minutes }) => minutes < 100),
  ),
  "series-new": named(
    "New series",
    "Series nuevas",
    "סדרות חדשות",
    both(isSeries, ({ year }) => year > 2022),
  ),
  "series-crime": named(
    "Crime and mystery",
    "Crimen y misterio",
    "פשע ומסתורין",
    both(isSeries, of("crime", "thriller")),
  ),
  "series-drama": named(
    "Drama series",
    "Series dramáticas",
    "סדרות דרמה",
    both(isSeries, of("drama")),
  ),
  "series-comedy": named(
    "Comedy series",
    "Series de comedia",
    "סדרות קומדיה",
    both(isSeries, of("comedy")),
  ),
  "series-science-fiction": named(
    "Science fiction series",
    "Series de ciencia ficción",
    "סדרות מדע בדיוני",
    both(isSeries, of("science-fiction")),
  ),
  "series-family": named(
    "Series for the whole family",
    "Series para toda la familia",
    "סדרות לכל המשפחה",
    both(isSeries, of("family")),
  ),
  "series-documentary": named(
    "Documentary series",
    "Series documentales",
    "סדרות תיעודיות",
    both(isSeries, of("documentary", "history")),
  ),
  "series-short": named(
    "Short and sweet",
    "Breves y buenas",
    "קצר ולעניין",
    both(isSeries, ({ minutes }) => minutes < 35),
  ),
  "late-night": named(
    "Late tonight",
    "Esta noche",
    "הלילה מאוחר",
    of("thriller", "science-fiction"),
  ),
};

export function collection(
  id: string,
): { names: Record<Language, string>; titles: Title[] } | undefined {
  // The id can be any string. A Map finds only the entries listed above, while indexing the object
  // would also find inherited members such as "constructor".
  const found = new Map(Object.entries(COLLECTIONS)).get(id);
  if (!found) return undefined;
  const list = titles.filter(found.has);
  // Each collection starts at another title, so that neighbouring rows differ.
  const first = (id.length * 31) % list.length;
  // With ten matches, "love" gives 4 * 31 % 10 = 4, so its fifth title comes first and the four
  // before it move to the end. Without matches, first is NaN, which slice takes as 0, and the list
  // stays empty.
  return { names: found.names, titles: [...list.slice(first), ...list.slice(0, first)] };
}
