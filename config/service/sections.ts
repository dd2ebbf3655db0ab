import type { NavItem } from "../formats";
import { idOf } from "./ids";
import { byLanguage, type Names } from "./texts";

export type ScreenName =
  | "entertainment"
  | "home"
  | "films"
  | "live"
  | "genres"
  | "genre"
  | "week"
  | "titles"
  | "collection"
  | "details"
  | "season"
  | "related"
  | "player"
  | "preload"
  | "stream"
  | "search"
  | "suggestions"
  | "favourites"
  | "sign-in"
  | "account"
  | "page"
  | "about";

export const screenId = (name: ScreenName) => idOf(`screen/${name}`);

/** The names of the service's sections. */
export const SECTION_NAMES = {
  home: { en: "Home", es: "Inicio", he: "בית" },
  films: { en: "Films", es: "Películas", he: "סרטים" },
  entertainment: { en: "Series", es: "Series", he: "סדרות" },
  live: { en: "Live", es: "En directo", he: "שידור חי" },
  genres: { en: "Genres", es: "Géneros", he: "ז׳אנרים" },
  week: { en: "This week", es: "Esta semana", he: "השבוע" },
  titles: { en: "All titles", es: "Catálogo", he: "כל הכותרים" },
  favourites: { en: "My list", es: "Mi lista", he: "הרשימה שלי" },
  account: { en: "Account", es: "Cuenta", he: "החשבון" },
  search: { en: "Search", es: "Buscar", he: "חיפוש" },
  about: { en: "About Sunvale", es: "Acerca de Sunvale", he: "על סאנווייל" },
} as const satisfies Partial<Record<ScreenName, Names>>;

export type Section = keyof typeof SECTION_NAMES;

/** The menu item that opens a section. */
export const sectionItem = (
  menu: string,
  section: Section,
  members: Omit<NavItem, "id">,
): NavItem => ({
  id: idOf(`${menu}/${section}`),
  title: SECTION_NAMES[section].en,
  data: { target: screenId(section) },
  localizations: byLanguage({ localized_label: SECTION_NAMES[section] }),
  ...members,
});
