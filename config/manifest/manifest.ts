import type { ManifestFields } from "./fieldTypes";

/** The lowest framework version that each platform's plugins run on. */
const MINIMUM_SDK: Partial<Record<string, string>> = {
  ios_for_kiteframe: "6.7.0",
  tvos_for_kiteframe: "6.7.0",
  android_for_kiteframe: "9.6.0",
  android_tv_for_kiteframe: "9.6.0",
  amazon_fire_tv_for_kiteframe: "9.6.0",
  lg_tv: "4.0.0",
  samsung_tv: "4.0.0",
};

export const VERSION = "8.13.0";

const MOBILE_PLATFORMS = ["ios", "ios_for_kiteframe", "android", "android_for_kiteframe"];

/** The kind of device that a platform's manifest is for. */
export const targetsOf = (platform: string | undefined) =>
  platform && MOBILE_PLATFORMS.includes(platform) ? ["mobile"] : ["tv"];

export interface ManifestSection {
  fields: ManifestFields;
  /** The current keys by the former ones. */
  updated_keys?: Readonly<Record<string, string>>;
}

/** The accounts that may use plugins which are offered to both. */
export const BOTH_ACCOUNTS = ["64b1f0c95a7e2d38914fc6a0", "64b1f0c95a7e2d38914fc6a1"];

/** The properties that all manifests share. */
const COMMON = {
  api: {},
  author_name: "Orvo",
  author_email: "apps@sunvale.example",
  ui_frameworks: ["kiteframe"],
  script_plugin: true,
  ui_builder_support: true,
  whitelisted_account_ids: BOTH_ACCOUNTS.slice(0, 1),
};

const MEDIA = "https://media.sunvale.example/plugins";

type Size = readonly [width: number, height: number];

/** A picture by which the layout tool shows a plugin. */
export const picture = (name: string, [width, height]: Size) => ({
  url: `${MEDIA}/${name}.png`,
  width,
  height,
});

/** The pictures by which the layout tool shows a plugin: a small one, and how it looks on each kind of device. */
export const pictures = (
  identifier: string,
  thumbnail: Size,
  preview: Readonly<Record<string, Size>>,
) => ({
  thumbnail: picture(`${identifier}/thumbnail`, thumbnail),
  preview: Object.fromEntries(
    Object.entries(preview).map(([kind, size]) => [kind, picture(`${identifier}/${kind}`, size)]),
  ),
});

/** The platform and the version that a manifest is made for. */
export interface ManifestOptions {
  platform: string | undefined;
  version?: string;
}

/** A plugin's manifest for one platform: what it shares with all others, then its own. */
export const buildManifest = <Own extends { identifier: string }>(
  { platform, version = VERSION }: ManifestOptions,
  own: Own,
) => ({
  ...COMMON,
  dependency_name: `@kestova/${own.identifier}`,
  targets: targetsOf(platform),
  ...own,
  platform,
  min_orvo_sdk: platform && MINIMUM_SDK[platform],
  manifest_version: version,
  dependency_version: version,
});
