import { isLanguage, type Language } from "@sunvale/config/service/texts";

/** The language to answer in. Android TVs use the old code of Hebrew. */
export function languageOf(code: unknown): Language {
  const current = code === "iw" ? "he" : code;
  return isLanguage(current) ? current : "en";
}
