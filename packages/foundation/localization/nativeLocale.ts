import { getHost } from "@sunvale/host/current";
import { inLanguage } from "./inLanguage";

/** A part of the locale that the device reports. The app itself may be shown in another language. */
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
