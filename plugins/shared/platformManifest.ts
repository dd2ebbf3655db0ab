import { MANIFEST_PLATFORMS } from "@sunvale/foundation/plugins/generateManifest";
import { platformSelect } from "@sunvale/host/platform";

type PlatformKeys = Partial<Record<string, string>>;

const OWN_COPIES: PlatformKeys = { ...MANIFEST_PLATFORMS, default: "android_for_kiteframe" };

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
