/** Questions about the device under the names that sign-in plugins from outside use. */

export { isWeb as isWebBasedPlatform } from "@sunvale/host/platform";

export const isAmazonPlatform = (platform: string | null | undefined) =>
  platform && platform === "amazon";
