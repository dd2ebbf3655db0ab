import { buildManifest } from "@sunvale/config/manifest/manifest";
import { generateManifest } from "@sunvale/foundation/plugins/generateManifest";

const text = (key: string, initial_value: string) => ({ key, type: "text_input", initial_value });

export const manifest = () =>
  generateManifest({
    manifestConfig: (options) =>
      buildManifest(options, {
        name: "Offline Experience",
        identifier: "offline-experience",
        type: "general",
        targets: ["mobile"],
        custom_configuration_fields: [],
        localizations: { fields: [text("offline_alert_title", "Network Error")] },
      }),
  });
