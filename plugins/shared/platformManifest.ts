import { platformSelect } from "@sunvale/host/platform";

type PlatformKeys = Partial<Record<string, string>>;

/** Which copy of a manifest each device reads. */
const OWN_COPIES: PlatformKeys = {
  ios: "ios_for_kiteframe",
  android: "android_for_kiteframe",
  tvos: "tvos_for_kiteframe",
  android_tv: "android_tv_for_kiteframe",
  samsung_tv: "samsung_tv",
  lg_tv: "lg_tv",
  web: "samsung_tv",
  default: "android_for_kiteframe",
};

/** A plugin's manifest for the running device, made once for each kind of device. */
export function platformManifest<Manifest>(
  create: (platform: string) => Manifest,
  exceptions: PlatformKeys = {},
): () => Manifest {
  const made = new Map<string, Manifest>();
  return () => {
    const platform = platformSelect({ ...OWN_COPIES, ...exceptions }) ?? "android_for_kiteframe";
    const known = made.get(platform);
    if (known) return known;
    const manifest = create(platform);
    made.set(platform, manifest);
    return manifest;
  };
}
