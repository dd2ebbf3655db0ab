/*
 * Builds the plugin manifest of the player for a platform. The platform name selects both the
 * configuration sections and a family of build settings (Android, Apple or web page), and
 * manifestConfig merges these with the fixed description of the plugin. The exported manifestJson
 * does this with the current version, while tests can pass another one.
 */
import {
  playerSections,
  toManifestSections,
} from "@sunvale/config/manifest/defaults/playerSections";
import type { ManifestItem } from "@sunvale/config/manifest/fieldTypes";
import { field } from "@sunvale/config/manifest/makeFields";
import { buildManifest } from "@sunvale/config/manifest/manifest";
import { platformManifest } from "../../../shared/platformManifest";

export const PLAYER_PLUGIN = "KiteframePlayerPlugin";

const VERSION = "8.11.3";
const PACKAGE = "@kestova/kiteframe-player";
const GRADIENT = "react-native-linear-gradient";

const HOOKS = [
  {
    group: true,
    label: "Before Load",
    folded: true,
    fields: [field("preload_plugins", "preload_plugins_selector", "Select Plugins", [])],
  },
] as const;

const MOVED: ManifestItem = {
  type: "link",
  label:
    "These fields are deprecated and have moved to the screen configuration. A screen configuration overwrites them when the player is set up as a screen",
};

const packages = (version: string) => ({
  package_dependencies: [`${PACKAGE}@${version}`, `${GRADIENT}@2.6.2`],
});

const inModules = (name: string, path: string) => `node_modules/${name}/${path}`;

const android = (version: string) => ({
  api: {
    require_startup_execution: false,
    class_name: "com.kestova.kiteframe.player.KiteframePlayerPlugin",
    native_packages: [
      "com.kestova.kiteframe.player.KiteframePlayerPackage",
      "com.BV.LinearGradient.LinearGradientPackage",
    ],
    proguard_rules: "-keep public class com.BV.LinearGradient.** {*;}",
  },
  ...packages(version),
  project_dependencies: [PACKAGE, GRADIENT].map((name) => ({ [name]: inModules(name, "android") })),
  extra_dependencies: [],
});

const apple = (version: string) => ({
  api: {},
  ...packages(version),
  extra_dependencies: [
    ["KiteframePlayer", PACKAGE],
    ["BVLinearGradient", GRADIENT],
  ].map(([spec = "", name = ""]) => ({
    [spec]: `:path => './${inModules(name, `${spec}.podspec`)}'`,
  })),
});

const page = () => ({
  api: { excluded_packages: ["react-native-circular-progress", GRADIENT] },
});

/**
 * Whatever is neither of the two page televisions nor an Apple name counts as Android, including
 * "amazon_fire_tv_for_kiteframe" and unknown names. The pattern needs both alternatives, as "tvos"
 * does not contain "ios".
 */
const familyOf = (platform: string) => {
  if (["samsung_tv", "lg_tv"].includes(platform)) return page;
  return /ios|tvos/.test(platform) ? apple : android;
};

export function manifestConfig({ platform, version }: { platform: string; version: string }) {
  // These sections are spread before custom_configuration_fields is set again below. In the
  // opposite order the spread would overwrite the list that starts with the MOVED link.
  const sections = toManifestSections(playerSections(platform));
  return buildManifest(
    { platform, version },
    {
      name: "Kiteframe Player Plugin",
      description: "Default player plugin for Kiteframe apps",
      type: "player",
      identifier: PLAYER_PLUGIN,
      dependency_name: PACKAGE,
      dependency_repository_url: [],
      whitelisted_account_ids: ["64b1f0c95a7e2d38914fc6a0", "5f0d7c21be94a6108d3e7b52"],
      characteristics: { can_have_components: true },
      screen: true,
      script_bundle_url: "",
      deprecated_since_orvo_sdk: "",
      unsupported_since_orvo_sdk: "",
      hooks: { fields: HOOKS },
      ...sections,
      custom_configuration_fields: [MOVED, ...sections.custom_configuration_fields],
      ...familyOf(platform)(version),
    },
  );
}

export const manifestJson = platformManifest((platform) =>
  manifestConfig({ platform, version: VERSION }),
);
