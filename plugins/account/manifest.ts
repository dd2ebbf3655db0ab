import { field } from "@sunvale/config/manifest/makeFields";
import { buildManifest } from "@sunvale/config/manifest/manifest";
import { toLabel } from "@sunvale/config/manifest/naming";
import { platformManifest } from "../shared/platformManifest";
import { PLUGIN_ID } from "./identity";
import { DEFAULT_TEXTS } from "./texts";

/** What the layout tool writes into a new account screen. */
const TEXTS = {
  ...DEFAULT_TEXTS,
  delete_account_title_text: "Delete account",
  alert_delete_account_description_text:
    "Are you sure you want to delete the account? This cannot be undone.",
};

/** Describes the account screen to the layout tool. The app does not read it: its own defaults are in `texts.ts`. */
export const getManifest = platformManifest((platform) =>
  buildManifest(
    { platform },
    {
      identifier: PLUGIN_ID,
      name: "User Account",
      description: "Shows who is signed in, signs them out, and leads to the sign-in",
      type: "ui_component",
      targets: ["tv"],
      preload: false,
      characteristics: { skip_cell_styles_selector: true, appearance: ["screen"] },
      localizations: {
        fields: Object.entries(TEXTS).map(([key, text]) =>
          field(key, "text_input", toLabel(key), text),
        ),
      },
    },
  ),
);
