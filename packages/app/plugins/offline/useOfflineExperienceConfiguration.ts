/*
 * Reads the plugin's configuration under its identifier, handing over the manifest that declares
 * its fields.
 */
import { usePluginConfiguration } from "@sunvale/foundation/plugins/configurationHooks";
import { OFFLINE_EXPERIENCE } from "./identifier";
import { manifest } from "./manifest";

export const useOfflineExperienceConfiguration = () =>
  usePluginConfiguration(OFFLINE_EXPERIENCE, manifest());
