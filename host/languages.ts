import { LANGUAGE_NAMES } from "./languageNames";

export type LanguageCode = keyof typeof LANGUAGE_NAMES;

interface Language {
  code: LanguageCode;
  name: string;
  nativeName: string;
}

/** Whether the table has exactly this code; "EN" is none. */
export const validate = (code: string): code is LanguageCode => Object.hasOwn(LANGUAGE_NAMES, code);

const codes = Object.keys(LANGUAGE_NAMES).filter(validate);

const table = codes.map((code): Language => {
  const [name, nativeName] = LANGUAGE_NAMES[code];
  return { code, name, nativeName };
});

/** The languages by their codes, which are in alphabetical order. */
export const LANGUAGES: Readonly<Record<string, Language>> = Object.fromEntries(
  table.map((language) => [language.code, language]),
);

export const getAllCodes = (): readonly LanguageCode[] => codes;
export const getAllNames = (): string[] => table.map(({ name }) => name);
export const getAllNativeNames = (): string[] => table.map(({ nativeName }) => nativeName);

/** The language's code in a locale such as "en-US", "EN_us" or "zh.Hans". */
export function convertToIso(locale: unknown): LanguageCode | null {
  if (typeof locale !== "string") return null;
  const [language = ""] = locale.split(/[-._]/);
  const code = language.toLowerCase();
  return validate(code) ? code : null;
}

/** The first code whose language has this name, in English or its own words; otherwise an empty text. */
export function getCode(name: string): LanguageCode | "" {
  const sought = name.toLowerCase();
  const language = table.find(({ name, nativeName }) =>
    [name, nativeName].some((each) => each.toLowerCase() === sought),
  );
  return language?.code ?? "";
}

/** A locale of no known language is returned unchanged. */
export const getName = <Locale>(locale: Locale): Locale | string =>
  languageOf(locale)?.name ?? locale;

/** A locale of no known language is returned unchanged. */
export const getNativeName = <Locale>(locale: Locale): Locale | string =>
  languageOf(locale)?.nativeName ?? locale;

const languageOf = (locale: unknown) => LANGUAGES[convertToIso(locale) ?? ""];
