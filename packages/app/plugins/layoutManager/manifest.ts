import { fieldsGroup } from "@sunvale/config/manifest/fields";
import { buildManifest } from "@sunvale/config/manifest/manifest";
import { generateManifest } from "@sunvale/foundation/plugins/generateManifest";

const field = (key: string, type: string, label: string, initial_value?: unknown) => ({
  key,
  type,
  label,
  ...(initial_value !== undefined && { initial_value }),
});

export const createManifest = (options: { platform: string | undefined; version?: string }) =>
  buildManifest(options, {
    name: "Kiteframe Layout Manager",
    description: "Layout Manager plugin for Kiteframe apps",
    identifier: "layout_manager",
    type: "general",
    targets: ["mobile", "tv"],
    custom_configuration_fields: [
      fieldsGroup("Geographic Segmentation", "", [
        field("geo_is_enabled", "checkbox", "Enable Geographic Segmentation", false),
        field("geo_countries_list", "country_selector", "Countries"),
        field("geo_layout", "layout_selector", "Geo Segment Layout"),
      ]),
      fieldsGroup("A/B Testing Experiments", "", [
        field("experiment_is_enabled", "checkbox", "Enable A/B Testing Experiment", false),
        field("experiment_id", "experiments_selector", "Rollout Layout", null),
      ]),
    ],
  });

const VERSION = "8.9.1";

export const getManifest = () =>
  generateManifest({ manifestConfig: createManifest, version: VERSION });
