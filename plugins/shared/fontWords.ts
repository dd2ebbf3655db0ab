import { platformSelect } from "@sunvale/host/platform";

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

/**
 * Fonts have a configuration key for each kind of device. Plugins differ in the word that stands for a device in
 * these keys.
 */
const WORDS = {
  cell: CELL,
  groupInfoTitle: GROUP_INFO,
  groupInfoButton: { ...GROUP_INFO, web: null },
  screenPicker: {
    tvos: "tvos",
    android_tv: "android_tv",
    lg_tv: "lg_tv",
    default: "samsung_tv",
  },
  topMenu: {
    tvos: "tvos",
    android_tv: "android_tv",
    amazon: "android_tv",
    samsung_tv: "samsung",
    lg_tv: "lg",
    web: "samsung",
  },
};

/** The word for the running device in a plugin's font keys, if it has one. */
export const fontWord = (plugin: keyof typeof WORDS): string | undefined =>
  platformSelect(WORDS[plugin]);
