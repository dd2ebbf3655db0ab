/*
 * Describes the share button to the configuration system, with one manifest for each platform
 * among the phones. The keys of its fields are a contract with `plugin.tsx`, which reads the
 * message, the two images and the label by these names; a key renamed here must be renamed there
 * too.
 */
import { fieldsGroup } from "@sunvale/config/manifest/fields";
import { field } from "@sunvale/config/manifest/makeFields";
import { buildManifest } from "@sunvale/config/manifest/manifest";
import { manifestAmong, PHONES } from "../../shared/platformManifest";
import { DARK, LIGHT } from "./icons";

export const SHARE_ACTION = "native_share_action";

/**
 * The flavour becomes part of the key, so 1 gives `flavour_1_share_asset`. The image is the
 * default until another is uploaded.
 */
const assetFields = (flavour: 1 | 2, image: string) =>
  fieldsGroup(`Assets - Flavour ${flavour}`, "", [
    field(`flavour_${flavour}_share_asset`, "uploader", "Share Asset", image),
  ]);

export const getManifest = manifestAmong(PHONES, (platform) =>
  buildManifest(
    { platform },
    {
      identifier: SHARE_ACTION,
      name: "Native Share Cell Button",
      description: "Kiteframe mosaic cell action button providing native share functionality",
      type: "general",
      dependency_name: "@kestova/kiteframe-native-share-action",
      deprecated_since_orvo_sdk: "",
      unsupported_since_orvo_sdk: "",
      custom_configuration_fields: [
        field("share_message", "text_input", "Share Message", "", {
          tooltip_text:
            "Names properties of the entry, as in: Watch the last episode of {{ title }} here! ",
        }),
        assetFields(1, LIGHT),
        assetFields(2, DARK),
      ],
      localizations: {
        fields: [
          field("share_label", "text_input", "Share Label", "Share", {
            tooltip_text: "Stands beside the button, as in the sheet with an entry's actions",
          }),
        ],
      },
    },
  ),
);
