/*
 * Builds the addresses of an app's layout and cell style files. The app's identity comes from the
 * session items, which are read all at once and then picked by key. Together with a
 * riversConfigurationId it has the form that both address functions take.
 */
import { type AppIdentity, appFiles, serviceOrigin } from "@sunvale/config/service/addresses";
import { sessionStorage } from "../storage/storage";

export type SessionItems = Record<string, unknown>;

/** Some hosts wrap their texts in quotes. */
export function getKeyFromStorage(key: string, values: SessionItems): string {
  // A missing, null or empty item, or one of nothing but quotes, becomes "" and throws below.
  const text = String(values[key] ?? "").replaceAll('"', "");
  if (!text) throw new Error(`${key} is not available in session storage data`);
  return text;
}

export const readSessionItems = (): Promise<SessionItems> => sessionStorage.getAllItems();

/**
 * Throws as soon as one of the five values is missing, so no identity is ever incomplete.
 */
export const readIdentity = (values: SessionItems): AppIdentity => ({
  accountId: getKeyFromStorage(
    values.accountsAccountId ? "accountsAccountId" : "accountsAccountID",
    values,
  ),
  bundleIdentifier: getKeyFromStorage("bundleIdentifier", values),
  versionName: getKeyFromStorage("version_name", values),
  familyId: getKeyFromStorage("app_family_id", values),
  store: getKeyFromStorage("store", values),
});

interface LayoutAddress extends AppIdentity {
  riversConfigurationId: string;
}

export const getLayoutUrl = ({ riversConfigurationId, ...app }: LayoutAddress) =>
  appFiles(serviceOrigin(), app).layout(riversConfigurationId);

export const getCellStylesUrl = ({ riversConfigurationId, ...app }: LayoutAddress) =>
  appFiles(serviceOrigin(), app).cellStyles(riversConfigurationId);
