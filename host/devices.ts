import type { HostIdentity } from "./contract";

export type PlatformName =
  "ios" | "tvos" | "android" | "android_tv" | "web" | "samsung_tv" | "lg_tv" | (string & {});

export type PlatformFamily = "native" | "web" | "";

const TV_NAMES = new Map([
  ["ios", "tvos"],
  ["android", "android_tv"],
]);
const FAMILIES = new Map<string, PlatformFamily>([
  ["ios", "native"],
  ["android", "native"],
  ["web", "web"],
  ["samsung_tv", "web"],
  ["lg_tv", "web"],
]);

export const platformOf = ({ os, isTV }: HostIdentity): PlatformName =>
  (isTV && TV_NAMES.get(os)) || os;

export const familyOf = ({ os }: HostIdentity): PlatformFamily => FAMILIES.get(os) ?? "";
