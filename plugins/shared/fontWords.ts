import type { DeviceName } from "@sunvale/host/devices";
import { platformSelect } from "@sunvale/host/platform";

/** Null stands for a device on which a plugin has no fonts of its own. */
type DeviceWords = Record<DeviceName, string | null> & { amazon?: string; default?: string };

const CELL = {
  ios: "ios",
  android: "android",
  tvos: "tvos",
  android_tv: "android",
  samsung_tv: "samsung",
  lg_tv: "lg",
  web: "samsung",
};
const GROUP_INFO = { ...CELL, samsung_tv: "samsung_tv", lg_tv: "lg_tv", web: "samsung_tv" };
const FILM = {
  ios: null,
  android: null,
  tvos: "tv_os",
  android_tv: "android_tv",
  samsung_tv: "samsung_tv",
  lg_tv: "lg_tv",
  web: null,
};

/**
 * Fonts have a configuration key for each kind of device. Plugins differ in the word that stands for a device in
 * these keys.
 */
const WORDS = {
  cell: CELL,
  groupInfoTitle: GROUP_INFO,
  groupInfoButton: { ...GROUP_INFO, web: null },
  screenPicker: {
    ...GROUP_INFO,
    ios: null,
    android: null,
    android_tv: "android_tv",
    default: "samsung_tv",
  },
  topMenu: { ...CELL, ios: null, android: null, android_tv: "android_tv", amazon: "android_tv" },
  filmControls: { ...FILM, tvos: null, amazon: "amazon" },
  radio: FILM,
} satisfies Record<string, DeviceWords>;

/** The word for the running device in a plugin's font keys, if it has one. */
export const fontWord = (plugin: keyof typeof WORDS): string | undefined =>
  platformSelect(WORDS[plugin]);
