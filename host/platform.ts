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
/**
 * Whether the app looks and works as on a television. The device `web`, a browser on a computer, gets that app too: the
 * arrow keys stand in for a remote. But it is no television, so `identity.isTV` is false there.
 */
export const isTV = () => isWeb() || getHost().identity.isTV;
export const isApplePlatform = () => getHost().identity.os === "ios";
export const isAndroidPlatform = () => getHost().identity.os === "android";
export const isTvOSPlatform = () => getPlatform() === "tvos";
export const isAndroidTVPlatform = () => getPlatform() === "android_tv";
