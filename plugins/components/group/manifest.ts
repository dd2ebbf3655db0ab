import { color, field, number, toggle } from "@sunvale/config/manifest/makeFields";
import {
  BOTH_ACCOUNTS,
  buildManifest,
  type ManifestOptions,
} from "@sunvale/config/manifest/manifest";
import { manifestAmong, PHONES } from "../../shared/platformManifest";
import {
  CLEAR_CACHE,
  componentGroup,
  groupPictures,
  noFields,
  REFRESHING,
} from "../shared/componentFields";

const EDGES = [
  ["margin_top", "Margin Top"],
  ["margin_bottom", "Margin Bottom"],
  ["padding_left", "Padding Left"],
  ["padding_right", "Padding Right"],
  ["padding_top", "Padding Top"],
  ["padding_bottom", "Padding Bottom"],
] as const;

const REPEATS = [
  { text: "No Repeat", value: "no" },
  { text: "Repeat all components", value: "all" },
  { text: "Repeat last X components", value: "last" },
];

const REPEAT_TOOLTIP = [
  "No repeat: the group is shown once.",
  "Repeat all: the pattern of components is repeated until the data source ends.",
  "Repeat last X: every component is shown once, then only the last X are repeated until the data source ends.",
  "<s>Repeat first X components</s>",
].join("\n");

export const createManifest = ({ platform, version }: ManifestOptions) =>
  buildManifest(
    { platform, version },
    {
      name: "Group Component (KF)",
      description:
        "A container that groups several components under one data source. Items are handed out in the order of the components; each component fills its item limit before the group moves on to the next. Banner components take their content from the layout tool instead.",
      guide: "Minimum required KF version: v4.0.1-rc.11",
      identifier: "group-kf",
      whitelisted_account_ids: BOTH_ACCOUNTS,
      ...groupPictures("group-kf"),
      screenshots: [],
      type: "ui_component",
      characteristics: {
        group: true,
        blacklisted_nested_components: ["gallery-kf", "group-kf"],
        appearance: ["screen"],
        skip_cell_styles_selector: true,
      },
      data: {
        fields: [
          field("source", "text_input"),
          field("type", "select", undefined, undefined, {
            options: [
              "KESTOVA_COLLECTION",
              "KESTOVA_CATEGORY",
              "KESTOVA_ATOM_FEED",
              "KESTOVA_FAVORITES",
            ],
          }),
        ],
      },
      general: noFields(),
      styles: {
        fields: [
          componentGroup("Component configuration", [
            ...EDGES.map(([name, label]) => number(`group_${name}`, `Component ${label}`, 0)),
            color("group_background_color", "Component Background Color", "rgba(0, 0, 0, 0)"),
          ]),
        ],
      },
      rules: {
        fields: [
          toggle("hide_component_if_data_is_empty", "Hide Component if data is empty", true),
          field("repeat_pattern_type", "select", "Repeat Pattern", "no", { options: REPEATS }),
          number("repeat_num_of_components", "X Amount", 1, {
            placeholder: "Amount of last components",
            label_tooltip: REPEAT_TOOLTIP,
            rules: "all_conditions",
            conditional_fields: [
              { key: "rules/repeat_pattern_type", condition_value: ["last", "first"] },
            ],
          }),
          CLEAR_CACHE,
          ...REFRESHING,
        ],
      },
    },
  );

/** Televisions have no manifest of their own and read that of Android phones. */
export const getManifest = manifestAmong({ ...PHONES, default: PHONES.android }, (platform) =>
  createManifest({ platform }),
);
