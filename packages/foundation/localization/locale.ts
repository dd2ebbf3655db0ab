import { getHost } from "@sunvale/host/current";
import { isWeb } from "@sunvale/host/platform";
import { appStore } from "../store/appStore";

export { getLocale } from "./nativeLocale";

const textOrNull = (value: unknown) => (typeof value === "string" && value ? value : null);

/** The app's language: on web platforms that of the page, elsewhere that of the app data. */
export const getLanguageCode = (): string | null =>
  isWeb() ? getPageLanguage() : textOrNull(appStore.get("appData").languageCode);

export const getPageLanguage = (): string | null =>
  textOrNull(getHost().communication?.constants.languageCode);

export const getCountryCode = (): string | undefined =>
  appStore.get("appData").countryLocale?.toLowerCase();
