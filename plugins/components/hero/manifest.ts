import { color } from "@sunvale/config/manifest/makeFields";
import { buildManifest } from "@sunvale/config/manifest/manifest";
import { platformManifest } from "../../shared/platformManifest";
import { describe, LIST_RULES } from "../list/manifest";
import {
  componentGroup,
  componentPictures,
  DATA_SOURCE,
  EDGES,
  IN_GROUPS_AND_SCREENS,
  NO_FIELDS,
  spacing,
} from "../shared/componentFields";

export const createManifest = ({ platform, version }: { platform: string; version?: string }) =>
  buildManifest(
    { platform, version },
    {
      name: "Hero (KF)",
      description: describe("Hero"),
      identifier: "hero-kf",
      ...componentPictures("hero-kf"),
      type: "ui_component",
      dependency_name: "@kestova/kiteframe-hero",
      characteristics: IN_GROUPS_AND_SCREENS,
      data: DATA_SOURCE,
      general: NO_FIELDS,
      rules: LIST_RULES,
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
