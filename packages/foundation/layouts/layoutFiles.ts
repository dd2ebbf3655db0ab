import { getHost } from "@sunvale/host/current";
import { sessionStorage } from "../storage/storage";

/** Which app of which account this is: that decides where its layouts lie. */
export interface AppIdentity {
  accountId: string;
  bundleIdentifier: string;
  storeKey: string;
  versionName: string;
  familyId: string;
}

export type SessionItems = Record<string, unknown>;

/** Some hosts wrap their texts in quotes. */
export function getKeyFromStorage(key: string, values: SessionItems): string {
  const text = String(values[key] ?? "").replaceAll('"', "");
  if (!text) throw new Error(`${key} is not available in session storage data`);
  return text;
}

export const readSessionItems = (): Promise<SessionItems> => sessionStorage.getAllItems();

export const readIdentity = (values: SessionItems): AppIdentity => ({
  accountId: getKeyFromStorage(
    values.accountsAccountId ? "accountsAccountId" : "accountsAccountID",
    values,
  ),
  bundleIdentifier: getKeyFromStorage("bundleIdentifier", values),
  versionName: getKeyFromStorage("version_name", values),
  familyId: getKeyFromStorage("app_family_id", values),
  storeKey: getKeyFromStorage("store", values),
});

const accountUrl = (accountId: string) =>
  `${getHost().settings.assetHost ?? ""}/orvo/accounts/${accountId}`;

/** A layout's id comes from outside, and is one segment of the path. */
const segment = (layoutId: string) => {
  if (layoutId === "." || layoutId === "..") throw new Error(`${layoutId} names no layout`);
  return encodeURIComponent(layoutId);
};

type WithLayout<Keys extends keyof AppIdentity> = Pick<AppIdentity, Keys> & {
  riversConfigurationId: string;
};

export const getLayoutUrl = ({
  accountId,
  bundleIdentifier,
  storeKey,
  versionName,
  riversConfigurationId,
}: WithLayout<"accountId" | "bundleIdentifier" | "storeKey" | "versionName">) =>
  `${accountUrl(accountId)}/apps/${bundleIdentifier}/${storeKey}/${versionName}/layouts/${segment(riversConfigurationId)}.json`;

export const getCellStylesUrl = ({
  accountId,
  familyId,
  riversConfigurationId,
}: WithLayout<"accountId" | "familyId">) =>
  `${accountUrl(accountId)}/app_families/${familyId}/layouts/${segment(riversConfigurationId)}/cell_styles.json`;
