import { getHost } from "@sunvale/host/current";
import { inLanguage } from "./inLanguage";

/** The locale that the device reports, for texts that must appear even if the store cannot be used. */
function constant(name: string): string | undefined {
  const value = getHost().communication?.constants[name];
  return typeof value === "string" && value ? value.toLowerCase() : undefined;
}

export const getLanguageCode = () => constant("languageLocale");
export const getCountryCode = () => constant("countryLocale");
/** As in "en-us". */
export const getLocale = () => [getLanguageCode(), getCountryCode()].filter(Boolean).join("-");

/** The texts of the device's language, even if they are empty; without that language, those of the first one. */
export function getLocalizations<Texts>({
  localizations,
}: {
  localizations: Readonly<Record<string, Texts>>;
}): Texts | undefined {
  const listed = inLanguage(localizations, getLanguageCode());
  return listed === undefined ? Object.values(localizations)[0] : listed;
}
