import { ifEmptyUseFallback } from "@sunvale/config/values/transforms";
import { useIsTablet } from "@sunvale/foundation/device/tablet";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { getScreenIdForContentType } from "@sunvale/foundation/navigation/routes";
import { mergeConfigured } from "@sunvale/foundation/plugins/configurationHooks";
import { parseConfigurationJson } from "@sunvale/foundation/store/pluginConfigurations";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { toNumber } from "@sunvale/foundation/values/numbers";
import { useRef } from "react";
import { playerManager } from "../playerManager";

/** While one film gives way to the next no player is registered, and the layer keeps its looks. */
function usePlayerConfiguration() {
  const last = useRef<Record<string, unknown>>({});
  last.current = playerManager.getPluginConfiguration() ?? last.current;
  return last.current;
}

/** What the player is configured with, over it what its screen says, over that the plugin's own values. */
export function useConfiguration() {
  const ofPlayer = usePlayerConfiguration();
  const { item } = useNavigation().videoModalState;
  const { rivers, contentTypes, pluginConfigurations } = usePickFromState([
    "rivers",
    "contentTypes",
    "pluginConfigurations",
  ]);
  const screenId = item && getScreenIdForContentType(item, contentTypes);
  const screen = screenId ? rivers[screenId] : undefined;
  const plugin = Object.values(pluginConfigurations).find(
    (record) => screen && record.plugin.identifier === screen.type,
  );
  const merged = [
    screen?.general,
    screen?.styles,
    parseConfigurationJson(plugin?.configuration_json),
  ].reduce<Record<string, unknown>>((below, above) => mergeConfigured(above, below), ofPlayer);
  const height = useIsTablet() ? merged.minimised_height_tablet : merged.minimised_height;
  return {
    minimised_height: toNumber(height),
    modal_background_color: merged.modal_background_color,
  };
}

export function useBackgroundColor(): string | undefined {
  const { status_background_color } = useTheme();
  const colour = ifEmptyUseFallback(
    useConfiguration().modal_background_color,
    status_background_color,
  );
  return typeof colour === "string" ? colour : undefined;
}
