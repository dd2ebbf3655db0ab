/** Android devices still use the old code for Hebrew, and so do files that were made for them. */
export const modernCode = (language: string) => (language === "iw" ? "he" : language);

/** The content for a language. */
export function inLanguage<Content>(
  localizations: Readonly<Record<string, Content>> | null | undefined,
  language: string | null | undefined,
): Content | undefined {
  if (!localizations || !language) return undefined;
  const isAsked = (code: string) => modernCode(code) === modernCode(language);
  const listed = Object.keys(localizations).find(isAsked);
  return listed === undefined ? undefined : localizations[listed];
}
