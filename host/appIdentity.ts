/** What names this app among those that the service knows; native hosts carry the same values. */
export const APP = {
  accountId: "64b1f0c95a7e2d38914fc6a0",
  bundleIdentifier: "com.sunvale.tv",
  store: "google_play",
  versionName: "7.1.3",
  familyId: "418",
} as const;

/** Where the session keeps what the host tells of the app. */
export const APP_NAMESPACE = "kestova.v2";

interface DeviceValues {
  os: string;
  platform: string;
  uuid: string;
  /** As in "en" or "he-IL". */
  language: string;
}

const RIGHT_TO_LEFT = ["ar", "fa", "he", "ur"];

/** What the device tells of itself and of the app, in texts, as native hosts store it. */
export function describeApp({
  os,
  platform,
  uuid,
  language,
}: DeviceValues): Record<string, string> {
  const [languageCode = "en", countryCode = ""] = language.split(/[-_]/);
  return {
    accountId: APP.accountId,
    accountsAccountId: APP.accountId,
    broadcasterId: "1",
    apiSecretKey: "",
    bundleIdentifier: APP.bundleIdentifier,
    app_family_id: APP.familyId,
    store: APP.store,
    version_name: APP.versionName,
    build_version: "1",
    bver: APP.versionName,
    os_type: os,
    platform,
    uuid,
    languageCode,
    languageLocale: languageCode,
    countryCode,
    countryLocale: countryCode,
    locale: [languageCode, countryCode].filter(Boolean).join("_"),
    is_rtl: String(RIGHT_TO_LEFT.includes(languageCode)),
  };
}
