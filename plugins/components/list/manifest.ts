/*
 * Builds the configuration manifest of the vertical list: its identity, data source, rules and
 * style fields. `createManifest` assembles it for a given platform and version, while
 * `getManifest` goes through `platformManifest` and serves the components that read their
 * configuration. The description and the rules come from exported functions that take no platform.
 */
import { color, isForTV, number } from "@sunvale/config/manifest/makeFields";
import { buildManifest, type ManifestOptions, pictures } from "@sunvale/config/manifest/manifest";
import { platformManifest } from "../../shared/platformManifest";
import {
  CELLS_SELECTABLE,
  CLEAR_CACHE,
  componentGroup,
  dataSource,
  IN_GROUPS_AND_SCREENS,
  ITEM_LIMIT,
  noFields,
  spacing,
} from "../shared/componentFields";

export const describe = (name: string) =>
  `The ${name} suits many kinds of screens: it lists items of any type, and shows all cells vertically, one on top of another.`;

export const listRules = () => ({ fields: [ITEM_LIMIT, CELLS_SELECTABLE, CLEAR_CACHE] });

/**
 * The anchor point field is spread in for television platforms; elsewhere an empty array takes its
 * place, so the group begins with the margins. The background defaults to an alpha of 0, which
 * lets what lies behind the list show through.
 */
export const createManifest = ({ platform, version }: ManifestOptions) =>
  buildManifest(
    { platform, version },
    {
      name: "List (KF)",
      description: describe("List"),
      identifier: "list-kf",
      ...pictures("list-kf", [268, 152], { general: [1190, 670], mobile: [1190, 670] }),
      screenshots: [],
      type: "ui_component",
      dependency_name: "@kestova/kiteframe-list",
      characteristics: IN_GROUPS_AND_SCREENS,
      data: dataSource(),
      general: noFields(),
      rules: listRules(),
      styles: {
        fields: [
          componentGroup("Component configuration", [
            ...(isForTV(platform)
              ? [number("component_anchor_point_y", "Component Anchor Point (Y Axis)")]
              : []),
            ...spacing(
              ["margin_top", "Margin Top"],
              ["margin_bottom", "Margin Bottom"],
              ["padding_top", "Padding Top"],
              ["padding_right", "Padding Right"],
              ["padding_bottom", "Padding Bottom"],
              ["padding_left", "Padding Left"],
              ["gutter_vertical", "Gutter Vertical"],
            ),
            color("component_background_color", "Component Background Color", "rgba(0, 0, 0, 0)"),
          ]),
        ],
      },
    },
  );

/**
 * No version is passed here, so `buildManifest` receives undefined for it.
 */
export const getManifest = platformManifest((platform) => createManifest({ platform }));
