import { color } from "@sunvale/config/manifest/makeFields";
import { buildManifest, type ManifestOptions, picture } from "@sunvale/config/manifest/manifest";
import { platformManifest } from "../../shared/platformManifest";
import { describe, listRules } from "../list/manifest";
import {
  componentGroup,
  dataSource,
  EDGES,
  IN_GROUPS_AND_SCREENS,
  noFields,
  spacing,
} from "../shared/componentFields";

const PREVIEW = picture("hero-kf/preview", [1190, 670]);

export const createManifest = ({ platform, version }: ManifestOptions) =>
  buildManifest(
    { platform, version },
    {
      name: "Hero (KF)",
      description: describe("Hero"),
      identifier: "hero-kf",
      thumbnail: picture("hero-kf/thumbnail", [268, 152]),
      screenshots: [],
      preview: {
        general: PREVIEW,
        mobile: PREVIEW,
        tv: { ...PREVIEW, width: 1280, height: 320 },
      },
      type: "ui_component",
      dependency_name: "@kestova/kiteframe-hero",
      characteristics: IN_GROUPS_AND_SCREENS,
      data: dataSource(),
      general: noFields(),
      rules: listRules(),
      styles: {
        fields: [
          componentGroup("Component configuration", [
            ...spacing(...EDGES),
            // Red, green, blue, then alpha: a transparent white.
            color("component_background_color", "Component Background Color", "#FFFFFF00"),
          ]),
        ],
      },
    },
  );

export const getManifest = platformManifest((platform) => createManifest({ platform }));
