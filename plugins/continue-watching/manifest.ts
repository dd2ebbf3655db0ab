import { fieldsGroup } from "@sunvale/config/manifest/fields";
import { field, number, toggle } from "@sunvale/config/manifest/makeFields";
import { buildManifest, targetsOf } from "@sunvale/config/manifest/manifest";
import { isRecord } from "@sunvale/config/values/isRecord";
import { memoise } from "@sunvale/config/values/memoise";
import { populateStyles } from "@sunvale/config/values/populate";
import type { PluginList } from "@sunvale/foundation/plugins/model";
import { platformManifest } from "../shared/platformManifest";
import { DEBUG_FIELDS, unset } from "../shared/sync/fields";
import { PLUGIN_IDENTIFIER } from "./records";

/** Shows the heartbeat's fields only while it is switched on. */
const shownWith = (...keys: string[]) => ({
  rules: "conditional",
  conditional_fields: keys.map((key) => ({
    key: `custom_configuration_fields/${key}`,
    condition_value: true,
  })),
});

const tip = (tooltip_text: string) => ({ tooltip_text });

const feed = (key: string, label: string, tooltip: string) =>
  field(key, "data_source_selector", label, undefined, tip(tooltip));

const FIELDS = [
  number(
    "minimum_auto_resume_content_duration",
    "Minimum content duration",
    30,
    tip("Shorter videos are not resumed, in seconds"),
  ),
  number(
    "auto_resume_completion_threshold",
    "Completion threshold",
    10,
    tip("How many seconds before its end a video counts as watched"),
  ),
  number(
    "update_frequency",
    "Update frequency",
    60,
    tip("How many seconds of a video are played between two saves"),
  ),
  number(
    "auto_resume_maximum_items",
    "Maximum number of items tracked",
    5,
    tip("Newer videos push out older ones"),
  ),
  field(
    "image_asset_key",
    "text_input",
    "image asset key name",
    "image_base",
    tip("Key of the feed's image"),
  ),
  field("image_asset_url", "uploader", "Datasource feed image", "", tip("The feed's image")),
  fieldsGroup("REMOTE SERVER SYNC", "", [
    toggle(
      "enable_server_sync",
      "Enable server sync",
      false,
      tip("Keeps the list in step with a service"),
    ),
    unset(
      "user_identifier_storage_key",
      "User identifier storage key",
      "Where the viewer's identifier is stored: a namespace, a dot and a key",
    ),
    feed("synced_feed", "Remote Continue Watching feed (items)", "The service's own list"),
    feed("server_sync_feed", "Remote event feed", "Hears how far each video was watched"),
    unset("watched_segment_url", "Remote URL (Legacy)", "Used without a remote event feed"),
    toggle("enable_hearbeat", "Enable Heartbeat", false, tip("Sends progress while a video plays")),
    toggle("send_heartbeat_on_pause", "Send Heartbeat On Pause", true, {
      ...tip("Repeats the position while a video is paused"),
      ...shownWith("enable_hearbeat"),
    }),
    number("pause_event_heartbeat_interval", "Pause Event Heartbeat interval", 10, {
      ...tip("In seconds, at least 10"),
      ...shownWith("enable_hearbeat", "send_heartbeat_on_pause"),
    }),
  ]),
  DEBUG_FIELDS,
];

const TEXTS = [
  field("feed_title", "text_input", "Feed title", "Continue watching"),
  field("feed_summary", "text_input", "Feed Summary", "Pick it up where you left off"),
];

export const getManifestProperties = platformManifest(
  (platform) =>
    buildManifest(
      { platform },
      {
        identifier: PLUGIN_IDENTIFIER,
        name: "Continue Watching (Kiteframe)",
        description:
          "This plugin provides the ability to automatically resume content already played in the app",
        type: "general",
        dependency_name: "@kestova/kiteframe-continue-watching",
        dependency_repository_url: [],
        deprecated_since_orvo_sdk: "",
        unsupported_since_orvo_sdk: "",
        targets: targetsOf(platform),
        general: {},
        custom_configuration_fields: FIELDS,
        localizations: { fields: TEXTS },
      },
    ),
  { web: "ios_for_kiteframe", default: "ios_for_kiteframe" },
);

/** The plugin's configuration, and in browsers the app's URL scheme. */
export type ContinueWatchingConfig = Readonly<Record<string, unknown>> & {
  urlScheme?: string | null;
};

const NOTHING = {};

const overDefaults = memoise(
  (configuration: object): ContinueWatchingConfig => populateStyles(FIELDS, configuration),
);

/** The configuration with its defaults. Every progress bar needs it, so it is computed once for each configuration. */
export const initializeConfig = (configuration: unknown = NOTHING): ContinueWatchingConfig =>
  overDefaults(isRecord(configuration) ? configuration : NOTHING);

export const getPluginConfigurations = (plugins: PluginList): ContinueWatchingConfig =>
  initializeConfig(
    Array.from(plugins).find(({ identifier }) => identifier === PLUGIN_IDENTIFIER)?.configuration,
  );
