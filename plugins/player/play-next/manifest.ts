/*
 * Builds the overlay's manifest from settings common to all platforms and a field list chosen by
 * platform. TV platforms get the TV fields, while the others get the mobile fields together with
 * texts to localise. The app reaches the same builder through getManifest, which the configuration
 * hook calls.
 */
import { field, isForTV } from "@sunvale/config/manifest/makeFields";
import { buildManifest } from "@sunvale/config/manifest/manifest";
import { platformManifest } from "../../shared/platformManifest";
import { MOBILE_FIELDS, MOBILE_TEXTS } from "./mobileFields";
import { TV_FIELDS } from "./tvFields";

export const IDENTIFIER = "KiteframePlayNextOverlay";

const VERSION = "8.7.0";

/**
 * The default value is also the key on which getImage falls back.
 */
const THUMBNAIL = field("image_thumbnail_key", "text", "Image Thumbnail Key", "image_base", {
  tooltip: "Image Thumbnail Key",
});

/**
 * Web is ruled out by name, so it takes the mobile fields whatever isForTV answers.
 */
const sectionsFor = (platform: string) =>
  isForTV(platform) && platform !== "web"
    ? { custom_configuration_fields: [...TV_FIELDS, THUMBNAIL] }
    : {
        custom_configuration_fields: [...MOBILE_FIELDS, THUMBNAIL],
        localizations: { fields: MOBILE_TEXTS },
      };

/** The configuration of the next film's offer on one kind of device. */
export const createManifest = (platform: string, version = VERSION) =>
  buildManifest(
    { platform, version },
    {
      identifier: IDENTIFIER,
      name: "Kiteframe Play Next Overlay",
      description: "Play Next Overlay for Kiteframe apps",
      type: "player_overlay",
      dependency_name: "@kestova/play-next-overlay",
      screen: false,
      ui_builder_support: false,
      targets: ["tv", "mobile"],
      script_bundle_url: "",
      ...sectionsFor(platform),
    },
  );

export const getManifest = platformManifest((platform) => createManifest(platform), {
  web: "web",
});
