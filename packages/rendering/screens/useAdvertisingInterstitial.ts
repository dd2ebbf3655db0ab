import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { shownScreen } from "@sunvale/foundation/navigation/shownScreen";
import { findPluginByIdentifier } from "@sunvale/foundation/plugins/lookup";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { platformSelect } from "@sunvale/host/platform";
import { useEffect } from "react";
import { View } from "react-native";

const ADS_PLUGIN = "google-admob-ads-kf";

/**
 * Shows a screen's advertisement over it, each time the viewer comes to such a screen. It is for apps that add the
 * plugin for these advertisements, which this one does not have.
 */
export function useAdvertisingInterstitial(): void {
  const { currentRoute, screenData, openModal, dismissModal } = useNavigation();
  const { plugins } = usePickFromState("plugins");
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each screen that is opened
  useEffect(() => {
    if (!shownScreen(screenData).advertising?.interstitial_ad_unit_id) return;
    const hookPlugin = findPluginByIdentifier(ADS_PLUGIN, plugins);
    if (!hookPlugin) return;
    openModal({
      item: {},
      options: { ModalContainer: platformSelect({ ios: View }) ?? null, pointerEvents: "none" },
      props: {
        screenType: "hooks",
        screenData: { payload: screenData, callback: dismissModal, hookPlugin },
      },
    });
  }, [currentRoute, screenData.id]);
}
