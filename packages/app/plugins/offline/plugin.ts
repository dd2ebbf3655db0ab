import { OfflineFallbackScreen } from "./OfflineFallbackScreen";
import { useOfflineAlert, useOfflineNavigation } from "./offlineNavigation";
import { useOfflineExperienceConfiguration } from "./useOfflineExperienceConfiguration";

/** What phones and tablets do without a network. */
export const offlineExperience = {
  useOfflineNavigation,
  useOfflineAlert,
  OfflineFallbackScreen,
  useOfflineExperienceConfiguration,
};
