import { usePluginConfiguration } from "@sunvale/foundation/plugins/configurationHooks";
import { manifest } from "./manifest";

export const OFFLINE_EXPERIENCE = "offline-experience";

export const useOfflineExperienceConfiguration = () =>
  usePluginConfiguration(OFFLINE_EXPERIENCE, manifest());
