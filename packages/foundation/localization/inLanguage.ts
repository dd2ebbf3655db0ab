/** Android devices still call Hebrew by its old code. */
export const modernCode = (language: string) => (language === "iw" ? "he" : language);

/** What is there for a language. */
export function inLanguage<Content>(
  localizations: Readonly<Record<string, Content>> | null | undefined,
  language: string | null | undefined,
): Content | undefined {
  if (!localizations || !language) return undefined;
  return localizations[language] ?? localizations[modernCode(language)];
}
