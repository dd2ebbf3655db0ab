import { fieldsGroup } from "@sunvale/config/manifest/fields";
import { field } from "@sunvale/config/manifest/makeFields";
import { buildManifest } from "@sunvale/config/manifest/manifest";
import { manifestAmong, TELEVISIONS } from "@sunvale/plugins/shared/platformManifest";
import { DEFAULT_ICON, FOCUSED_ICON } from "./icons";

export const NAVIGATION_ACTION = "navigation_action";

const VERSION = "8.9.1";

const label = (number: 1 | 2, text: string) =>
  field(`label_${number}`, "text_input", `Label ${number}`, text, {
    tooltip: `Label ${number} for button`,
  });

export const getManifest = manifestAmong(TELEVISIONS, (platform) =>
  buildManifest(
    { platform, version: VERSION },
    {
      name: "Navigation Action",
      description: "Action plugin to trigger a navigation to a specific entry",
      identifier: NAVIGATION_ACTION,
      type: "general",
      targets: ["tv"],
      dependency_repository_url: [],
      deprecated_since_orvo_sdk: "",
      unsupported_since_orvo_sdk: "",
      general: {},
      localizations: { fields: [label(1, "Play"), label(2, "")] },
      custom_configuration_fields: [
        fieldsGroup("Assets", "This section allows you to configure the assets.", [
          field("default_asset", "uploader", "default asset", DEFAULT_ICON),
          field("focused_asset", "uploader", "focused asset", FOCUSED_ICON),
        ]),
      ],
    },
  ),
);
