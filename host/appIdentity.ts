import type { HostIdentity } from "./contract";
import { familyOf, platformOf } from "./devices";

/** Identifies this app to the service. Native hosts report the same values. */
export const APP = {
  accountId: "64b1f0c95a7e2d38914fc6a0",
  bundleIdentifier: "com.sunvale.tv",
  name: "Sunvale",
  store: "google_play",
  versionName: "7.1.3",
  familyId: "418",
  /** The scheme of the links that open this app. */
  urlScheme: "sunvale",
  /** Where the service is, unless the build or the device names another place. */
  serviceOrigin: "https://service.sunvale.example",
} as const;

/** The storage namespace in which the host describes the app and the device. */
export const APP_NAMESPACE = "kestova.v2";

interface DeviceValues {
  identity: HostIdentity;
  uuid: string;
  /** As in "en" or "he-IL". */
  language: string;
}

/** The codes of the languages that are read from right to left. */
export const RTL_LANGUAGES: ReadonlySet<string | undefined> = new Set(
  "ar arc dv fa ha he iw khw ks ku ps ur yi".split(" "),
);

/** Language, script and country, as in "he", "en_US" or "zh-Hant-TW". */
const LOCALE = /^([a-z]+)(?:[-_][a-z]{4})?(?:[-_]([a-z]{2}|\d{3}))?(?![a-z\d])/i;

/** Describes the device and the app in texts, under the keys that native hosts use. */
export function describeApp({ identity, uuid, language }: DeviceValues): Record<string, string> {
  const [, languageCode = "en", countryCode = ""] = LOCALE.exec(language) ?? [];
  const isWeb = familyOf(identity) === "web";
  return {
    accountId: APP.accountId,
    accountsAccountId: APP.accountId,
    broadcasterId: "1",
    apiSecretKey: "",
    bundleIdentifier: APP.bundleIdentifier,
    urlScheme: JSON.stringify([APP.urlScheme]),
    app_family_id: APP.familyId,
    store: APP.store,
    version_name: APP.versionName,
    build_version: "1",
    buildVersion: "1",
    version_id: APP.versionName,
    bver: APP.versionName,
    app_name: APP.name,
    os_type: identity.os,
    platform: platformOf(identity),
    deviceType: identity.isTV || isWeb ? "tv" : "mobile",
    staging: "false",
    uuid,
    languageCode,
    languageLocale: languageCode,
    countryCode,
    countryLocale: countryCode,
    locale: [languageCode, countryCode].filter(Boolean).join("_"),
    // Web apps request this token from a service; native hosts sign one, which a page cannot do.
    ...(isWeb ? { urlSchemePrefix: APP.urlScheme } : { signedDeviceInfoToken: "" }),
    is_rtl: String(RTL_LANGUAGES.has(languageCode)),
  };
}
