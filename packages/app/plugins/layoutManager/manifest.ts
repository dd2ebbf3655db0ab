import { fieldsGroup } from "@sunvale/config/manifest/fields";
import { field } from "@sunvale/config/manifest/makeFields";
import { buildManifest, picture } from "@sunvale/config/manifest/manifest";
import { MANIFEST_PLATFORMS } from "@sunvale/foundation/plugins/generateManifest";
import { manifestAmong } from "@sunvale/plugins/shared/platformManifest";
import { LAYOUT_MANAGER_PLUGIN_ID } from "./logger";

const VERSION = "8.9.1";

const FIELDS = [
  fieldsGroup("Geographic Segmentation", "Another layout for some countries.", [
    field("geo_is_enabled", "checkbox", "Enable Geographic Segmentation", false),
    field("geo_countries_list", "country_selector", "Countries"),
    field("geo_layout", "layout_selector", "Geo Segment Layout"),
  ]),
  fieldsGroup(
    "A/B Testing Experiments",
    "Another layout for the devices that an experiment picks.",
    [
      field("experiment_is_enabled", "checkbox", "Enable A/B Testing Experiment", false),
      field("experiment_id", "experiments_selector", "Rollout Layout", null),
    ],
  ),
];

export const getManifest = manifestAmong({ ...MANIFEST_PLATFORMS, web: undefined }, (platform) =>
  buildManifest(
    { platform, version: VERSION },
    {
      name: "Kiteframe Layout Manager",
      description: "Layout Manager plugin for Kiteframe apps",
      identifier: LAYOUT_MANAGER_PLUGIN_ID,
      type: "general",
      targets: ["mobile", "tv"],
      thumbnail: picture(`${LAYOUT_MANAGER_PLUGIN_ID}/thumbnail`, [268, 152]),
      screenshots: [],
      preview: { general: { url: "", width: 1190, height: 670 } },
      custom_configuration_fields: FIELDS,
    },
  ),
);
