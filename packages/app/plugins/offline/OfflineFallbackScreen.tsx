import { textTransform } from "@sunvale/config/values/transforms";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { useConnectionInfo } from "@sunvale/foundation/network/connection";
import { dialogTexts } from "@sunvale/foundation/plugins/configurationHooks";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { type ReactNode, useEffect, useState } from "react";
import { ErrorScreen, type ErrorScreenButton } from "../../offline/ErrorScreen";
import { fallbackStyles } from "./fallbackStyles";
import { manifest } from "./manifest";
import { useOfflineExperienceConfiguration } from "./useOfflineExperienceConfiguration";

interface OfflineFallbackScreenProps {
  children?: ReactNode;
  /** The record of the screen or of the entry that is shown. */
  screenData: unknown;
}

export const supportsOffline = (data: unknown) =>
  [
    memberOf(data, "supports_offline"),
    memberOf(data, "home_offline"),
    memberOf(memberOf(data, "extensions"), "supports_offline"),
  ].some(getBoolFromConfigValue);

/** Decided when a screen opens: if the network is lost later, the screen stays. */
function useFallback(screenData: unknown, isOnline: boolean) {
  const isUsable = isOnline || supportsOffline(screenData);
  const [isShown, setIsShown] = useState(!isUsable);
  const id = memberOf(screenData, "id");
  // biome-ignore lint/correctness/useExhaustiveDependencies: decided again for another screen only
  useEffect(() => {
    if (isUsable) setIsShown(false);
  }, [id]);
  return [isShown, () => setIsShown(false)] as const;
}

/** Replaces a screen that needs the network while there is none. */
export function OfflineFallbackScreen({ children, screenData }: OfflineFallbackScreenProps) {
  const isOnline = useConnectionInfo(true) !== false;
  const [isShown, hide] = useFallback(screenData, isOnline);
  const { configurationFields: configuration, localizations } = useOfflineExperienceConfiguration();
  const navigator = useNavigation();
  const theme = useTheme();
  const { rivers } = usePickFromState("rivers");
  if (!isShown) return children;

  const textOf = dialogTexts(localizations, manifest());
  const text = (name: string, transform: string) =>
    textTransform(configuration[transform] || "default", textOf(name));
  const buttonText = (name: string) =>
    text(`offline_fallback_screen_${name}_button_label`, "button_label_text_transform");
  const lines = (label: string) => {
    const count = toNumberWithDefault(1, configuration[`${label}_number_of_lines`]);
    return { numberOfLines: Math.min(2, Math.max(1, count)) };
  };
  const offlineHome = Object.values(rivers).find(({ home_offline }) => home_offline === true);
  const leadsAway = offlineHome && offlineHome.id !== memberOf(screenData, "id");
  const buttons: ErrorScreenButton[] = [];
  if (configuration.button_1_toggle === true) {
    buttons.push({ text: buttonText("retry"), onPress: () => isOnline && hide() });
  }
  if (leadsAway && configuration.button_2_toggle === true) {
    buttons.push({ text: buttonText("action"), onPress: () => navigator.replace(offlineHome) });
  }
  const label = (name: string, style: string) =>
    configuration[`${style}_toggle`] === true ? text(name, `${style}_text_transform`) : "";
  const asset = configuration.offline_fallback_screen_asset;
  return (
    <ErrorScreen
      asset={typeof asset === "string" && asset ? asset : undefined}
      assetEnabled={configuration.offline_fallback_screen_asset_toggle === true}
      buttons={buttons}
      isWithinLayout
      message={label("offline_fallback_screen_message", "text_label_2")}
      messageProps={lines("text_label_2")}
      styles={fallbackStyles(configuration, theme.app_background_color)}
      title={label("offline_fallback_screen_title", "text_label_1")}
      titleProps={lines("text_label_1")}
    />
  );
}
