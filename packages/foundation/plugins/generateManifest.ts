import { platformSelect } from "@sunvale/host/platform";

/** The manifest that each device reads. */
export const MANIFEST_PLATFORMS = {
  ios: "ios_for_kiteframe",
  android: "android_for_kiteframe",
  android_tv: "android_tv_for_kiteframe",
  amazon: "amazon_fire_tv_for_kiteframe",
  samsung_tv: "samsung_tv",
  lg_tv: "lg_tv",
  tvos: "tvos_for_kiteframe",
  web: "samsung_tv",
} as const;

interface ManifestOptions {
  platform: (typeof MANIFEST_PLATFORMS)[keyof typeof MANIFEST_PLATFORMS] | undefined;
  version?: string;
}

/** A plugin's manifest for the device that the app runs on. */
export const generateManifest = <Manifest>({
  manifestConfig,
  version,
}: {
  manifestConfig: (options: ManifestOptions) => Manifest;
  version?: string;
}): Manifest => manifestConfig({ platform: platformSelect(MANIFEST_PLATFORMS), version });
