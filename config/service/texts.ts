import type { LocalizedTexts } from "../formats";

/** The app's own texts, in each language of the service. The first language is used where a viewer's own is missing. */
export const texts = {
  en: {
    stream_error_message: "Cannot play stream",
  },
  es: {
    stream_error_message: "No se puede reproducir el vídeo",
  },
  he: {
    stream_error_message: "לא ניתן לנגן כרגע",
  },
} as const;

export type Language = keyof typeof texts;

/** One text in each language of the service. */
export type Names = Readonly<Record<Language, string>>;

export const isLanguage = (code: unknown): code is Language =>
  typeof code === "string" && Object.hasOwn(texts, code);

export const LANGUAGES = Object.keys(texts).filter(isLanguage);

/** Sorts texts by their language. Leaves out those that a language lacks: for these, plugins have English ones. */
export const byLanguage = (table: Record<string, Partial<Names>>): LocalizedTexts =>
  Object.fromEntries(
    LANGUAGES.map((language) => [
      language,
      Object.fromEntries(
        Object.entries(table).flatMap(([key, names]) => {
          const text = names[language];
          return text === undefined ? [] : [[key, text]];
        }),
      ),
    ]),
  );
