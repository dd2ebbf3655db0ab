import { getHost } from "./current";
import { familyOf, type PlatformName, platformOf } from "./devices";

export type { PlatformName };

/** A value per platform name, per family ("native", "web"), or for every other device ("default"). */
export type PlatformValues<Value> = { readonly [platform: string]: Value | null | undefined };

export const getPlatform = (): PlatformName => platformOf(getHost().identity);

export function platformSelect<Value>(
  values: PlatformValues<Value> | null | undefined,
): Value | undefined {
  if (!values) return undefined;
  return (
    values[getPlatform()] ?? values[familyOf(getHost().identity)] ?? values.default ?? undefined
  );
}

export const isWeb = () => familyOf(getHost().identity) === "web";
export const isTV = () => isWeb() || getHost().identity.isTV;
export const isApplePlatform = () => getHost().identity.os === "ios";
export const isAndroidPlatform = () => getHost().identity.os === "android";
export const isTvOSPlatform = () => getPlatform() === "tvos";
export const isAndroidTVPlatform = () => getPlatform() === "android_tv";
