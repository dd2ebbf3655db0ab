export { isWeb as isWebBasedPlatform } from "@sunvale/host/platform";

export const isAmazonPlatform = (platform: string | null | undefined) =>
  platform && platform === "amazon";
