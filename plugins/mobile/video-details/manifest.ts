/*
 * Describes the video details component to the layout editor: its names, pictures, rules and style
 * fields. The manifest is built per platform on request, and the two getters at the end pick out
 * its field lists.
 */
import { color } from "@sunvale/config/manifest/makeFields";
import { buildManifest, pictures } from "@sunvale/config/manifest/manifest";
import {
  CELLS_SELECTABLE,
  componentGroup,
  EDGES,
  noFields,
  spacing,
} from "../../components/shared/componentFields";
import { platformManifest } from "../../shared/platformManifest";

/**
 * Names the plugin and is also passed to the picture builder, so a change affects both.
 */
export const pluginIdentifier = "video-details-kf";

const PREVIEW = [1190, 670] as const;

/**
 * The plugin hands this function itself to its configuration hook, so styles declared here are the
 * ones it looks up.
 */
export const getManifest = platformManifest((platform) =>
  buildManifest(
    { platform },
    {
      name: "Video Details (KF)",
      description: "Component to display details of currently playing video",
      identifier: pluginIdentifier,
      type: "ui_component",
      dependency_name: "@kestova/kiteframe-video-details",
      ...pictures(pluginIdentifier, [268, 152], { general: PREVIEW, mobile: PREVIEW }),
      screenshots: [],
      data: {},
      general: noFields(),
      rules: { fields: [CELLS_SELECTABLE] },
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
  ),
);

export const getStyles = () => getManifest().styles.fields;
export const getRules = () => getManifest().rules.fields;
