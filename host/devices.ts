import type { HostIdentity } from "./contract";

/** Every device that the app is made for, by its platform name. */
export const DEVICES = {
  android_tv: { os: "android", isTV: true },
  android: { os: "android", isTV: false },
  ios: { os: "ios", isTV: false },
  tvos: { os: "ios", isTV: true },
  samsung_tv: { os: "samsung_tv", isTV: true },
  lg_tv: { os: "lg_tv", isTV: true },
  web: { os: "web", isTV: false },
} as const satisfies Record<string, HostIdentity>;

export type DeviceName = keyof typeof DEVICES;

export const isDeviceName = (name: unknown): name is DeviceName =>
  typeof name === "string" && Object.hasOwn(DEVICES, name);

export const DEVICE_NAMES = Object.keys(DEVICES).filter(isDeviceName);

/** Hosts may bring devices that the app does not know. */
export type PlatformName = DeviceName | (string & {});

export type PlatformFamily = "native" | "web" | "";

const TV_NAMES = new Map([
  ["ios", "tvos"],
  ["android", "android_tv"],
]);

const FAMILIES: Readonly<Record<string, PlatformFamily>> = {
  ios: "native",
  android: "native",
  web: "web",
  samsung_tv: "web",
  lg_tv: "web",
} satisfies Record<(typeof DEVICES)[DeviceName]["os"], PlatformFamily>;

export const platformOf = ({ os, isTV }: HostIdentity): PlatformName =>
  (isTV && TV_NAMES.get(os)) || os;

export const familyOf = ({ os }: HostIdentity): PlatformFamily => FAMILIES[os] ?? "";

/** Whether the device is a television that runs the app as a page from its own storage. */
export const isPackedTelevision = (identity: HostIdentity): boolean =>
  identity.isTV && familyOf(identity) === "web";
