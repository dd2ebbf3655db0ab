import { getHost } from "./current";

export type PlatformName =
  "ios" | "tvos" | "android" | "android_tv" | "web" | "samsung_tv" | "lg_tv" | (string & {});

/** A value per platform name, per family ("native", "web"), or for every other device ("default"). */
export type PlatformValues<Value> = { readonly [platform: string]: Value | null | undefined };

const TV_NAMES: Record<string, string> = { ios: "tvos", android: "android_tv" };
const FAMILIES: Record<string, string> = {
  ios: "native",
  android: "native",
  web: "web",
  samsung_tv: "web",
  lg_tv: "web",
};

export function getPlatform(): PlatformName {
  const { os, isTV } = getHost().identity;
  return (isTV && TV_NAMES[os]) || os;
}

export function platformSelect<Value>(
  values: PlatformValues<Value> | null | undefined,
): Value | undefined {
  if (!values) return undefined;
  const family = FAMILIES[getHost().identity.os] ?? "";
  return values[getPlatform()] ?? values[family] ?? values.default ?? undefined;
}

export const isWeb = () => FAMILIES[getHost().identity.os] === "web";
export const isTV = () => isWeb() || getHost().identity.isTV;
export const isApplePlatform = () => getHost().identity.os === "ios";
export const isAndroidPlatform = () => getHost().identity.os === "android";
export const isTvOSPlatform = () => getPlatform() === "tvos";
export const isAndroidTVPlatform = () => getPlatform() === "android_tv";
