import { MANIFEST_PLATFORMS } from "@sunvale/foundation/plugins/generateManifest";
import { platformSelect } from "@sunvale/host/platform";

type PlatformKeys = Partial<Record<string, string>>;

const { ios, android, ...televisions } = MANIFEST_PLATFORMS;
export const PHONES: PlatformKeys = { ios, android };
export const TELEVISIONS: PlatformKeys = televisions;

/**
 * A plugin's manifest for the running device, made once for each of the platforms. Other devices get one without a
 * platform.
 */
export function manifestAmong<Manifest>(
  platforms: PlatformKeys,
  create: (platform: string | undefined) => Manifest,
): () => Manifest {
  const made = new Map<string | undefined, Manifest>();
  return () => {
    const platform = platformSelect(platforms);
    const known = made.get(platform);
    if (known) return known;
    const manifest = create(platform);
    made.set(platform, manifest);
    return manifest;
  };
}

/** The same for a plugin that has a manifest for every device. */
export const platformManifest = <Manifest>(
  create: (platform: string) => Manifest,
  exceptions: PlatformKeys = {},
) =>
  manifestAmong({ ...MANIFEST_PLATFORMS, default: android, ...exceptions }, (platform = android) =>
    create(platform),
  );
