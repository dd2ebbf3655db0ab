import { usePluginConfiguration } from "@sunvale/foundation/plugins/configurationHooks";
import { manifest, OFFLINE_EXPERIENCE } from "./manifest";

export const useOfflineExperienceConfiguration = () =>
  usePluginConfiguration(OFFLINE_EXPERIENCE, manifest());
