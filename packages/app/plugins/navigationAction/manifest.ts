import { fieldsGroup } from "@sunvale/config/manifest/fields";
import { buildManifest } from "@sunvale/config/manifest/manifest";
import { generateManifest } from "@sunvale/foundation/plugins/generateManifest";
import { DEFAULT_ICON, FOCUSED_ICON } from "./icons";

const label = (number: 1 | 2, initial_value: string) => ({
  key: `label_${number}`,
  type: "text_input",
  label: `Label ${number}`,
  tooltip: `Label ${number} for button`,
  initial_value,
});
const asset = (name: string, initial_value: string) => ({
  key: `${name}_asset`,
  type: "uploader",
  label: `${name} asset`,
  initial_value,
});

export const createManifest = (options: { platform: string | undefined; version?: string }) =>
  buildManifest(options, {
    name: "Navigation Action",
    description: "Action plugin to trigger a navigation to a specific entry",
    identifier: "navigation_action",
    type: "general",
    dependency_repository_url: [],
    deprecated_since_orvo_sdk: "",
    unsupported_since_orvo_sdk: "",
    general: {},
    targets: ["tv"],
    localizations: { fields: [label(1, "Play"), label(2, "")] },
    custom_configuration_fields: [
      fieldsGroup("Assets", "This section allows you to configure the assets.", [
        asset("default", DEFAULT_ICON),
        asset("focused", FOCUSED_ICON),
      ]),
    ],
  });

const VERSION = "8.9.1";

export const getManifest = () =>
  generateManifest({ manifestConfig: createManifest, version: VERSION });
