/*
 * Builds the manifest that describes the group header: where it may be placed, its spacing and
 * background styles, a title override and the rule that hides it without data. createManifest
 * makes it for one platform and version, while getManifest selects by platform through
 * manifestAmong and leaves the version undefined.
 */
import { color, field, number, toggle } from "@sunvale/config/manifest/makeFields";
import { buildManifest, type ManifestOptions } from "@sunvale/config/manifest/manifest";
import { manifestAmong, PHONES } from "../../shared/platformManifest";
import { EDGES, groupPictures } from "../shared/componentFields";

/**
 * Spread into the manifest below, and its general preview serves again as the single screenshot.
 */
const PICTURES = groupPictures("group-info-kf");

export const createManifest = ({ platform, version }: ManifestOptions) =>
  buildManifest(
    { platform, version },
    {
      name: "Dizod Azar (AZ)",
      description:
        "Can be added only within a group, and shows information about the group itself: its title and, depending on the cell style, an image. Works with every cell builder style.",
      identifier: "group-info-kf",
      ...PICTURES,
      screenshots: [PICTURES.preview.general],
      type: "ui_component",
      characteristics: { group: false, appearance: ["group"] },
      data: {},
      styles: {
        fields: [
          ...EDGES.map(([name, label]) => number(`component_${name}`, `Component ${label}`, 0)),
          color(
            "component_background_color",
            "Component Background Color",
            "rgba(255, 255, 255, 0)",
          ),
        ],
      },
      localizations: { fields: [field("title_override", "text_input", "Title override", null)] },
      rules: {
        fields: [
          toggle("hide_component_if_data_is_empty", "Hide Component if data is empty", true),
        ],
      },
    },
  );

/**
 * GroupInfoCell hands the result of this function to useLayoutConfiguration, so the fields above
 * are the ones its settings are read against.
 */
export const getManifest = manifestAmong(PHONES, (platform) => createManifest({ platform }));
