import { fieldsGroup } from "@sunvale/config/manifest/fields";
import { field, isForTV, toggle } from "@sunvale/config/manifest/makeFields";
import { buildManifest } from "@sunvale/config/manifest/manifest";
import { manifestAmong, PHONES, TELEVISIONS } from "../shared/platformManifest";
import { DEBUG_FIELDS, unset } from "../shared/sync/fields";
import * as hearts from "./icons";

export const FAVOURITES_ACTION = "local_storage_favourites_action";

const asset = (key: string, label: string, image: string) => field(key, "uploader", label, image);

const ASSETS = [
  fieldsGroup("Assets - Flavour 1(mobile)", "", [
    asset("mobile_flavour_1_default_asset", "Default Asset", hearts.MOBILE_LIGHT_HOLLOW),
    asset("mobile_flavour_1_active_asset", "Active Asset", hearts.MOBILE_LIGHT_FULL),
  ]),
  fieldsGroup("Assets - Flavour 2(mobile)", "", [
    asset("mobile_flavour_2_default_asset", "Default Asset", hearts.MOBILE_DARK_HOLLOW),
    asset("mobile_flavour_2_active_asset", "Active Asset", hearts.MOBILE_DARK_FULL),
  ]),
  fieldsGroup("Assets - Flavour(tv)", "", [
    asset("tv_flavour_1_default_asset", "Default Asset", hearts.TV_LIGHT_HOLLOW),
    asset("tv_flavour_1_focus_default_asset", "Default Asset Focused", hearts.TV_DARK_HOLLOW),
    asset("tv_flavour_1_active_asset", "Active Asset", hearts.TV_LIGHT_FULL),
    asset("tv_flavour_1_focus_active_asset", "Active Asset Focused", hearts.TV_DARK_FULL),
  ]),
];

const syncFields = (isTV: boolean) => [
  toggle("enable_server_sync", "Enable server sync", false, {
    tooltip_text: "Keeps the list in step with a service",
  }),
  unset(
    "user_identifier_storage_key",
    "User identifier storage key",
    "A namespace, a dot and a key, such as kiteframe-login-flow.access_token",
  ),
  unset(
    "user_token_storage_key",
    "User token storage key",
    "Where the token lies that goes along with events",
  ),
  field("synced_feed", "data_source_selector", "Remote favorites feed (items)"),
  field("server_sync_feed", "data_source_selector", "Remote event feed"),
  unset("remote_favourites_endpoint", "Remote URL (Legacy)", "Used without a remote event feed"),
  ...(isTV ? [field("login_screen", "screen_selector", "Login screen", null)] : []),
];

const TEXTS = {
  default_label: "Add to Favorites",
  active_label: "Remove from Favorites",
  error_title: "Error",
};

const MOBILE_TEXTS = {
  ...TEXTS,
  error_message: "Cannot add item to your favorites. Please try again later",
};

const TV_TEXTS = {
  ...TEXTS,
  error_message: "You need to be logged in to add items to your favorites",
  cancel_message: "Cancel",
  go_to_login: "Log in",
};

const { tvos, android_tv } = TELEVISIONS;
const OWN_COPIES = { ...PHONES, tvos, android_tv };

export const getManifest = manifestAmong(OWN_COPIES, (platform) => {
  const isTV = isForTV(platform);
  const texts = Object.entries(isTV ? TV_TEXTS : MOBILE_TEXTS);
  return buildManifest(
    { platform },
    {
      identifier: FAVOURITES_ACTION,
      name: "Favorites Action",
      description: "Kiteframe Favorites Action",
      type: "general",
      dependency_name: "@kestova/local-storage-favourites-action",
      deprecated_since_orvo_sdk: "",
      unsupported_since_orvo_sdk: "",
      targets: ["mobile"],
      custom_configuration_fields: [
        ...ASSETS,
        fieldsGroup("REMOTE SERVER SYNC", "", syncFields(isTV)),
        DEBUG_FIELDS,
      ],
      localizations: {
        fields: texts.map(([key, value]) => field(key, "text_input", undefined, value)),
      },
    },
  );
});
