import { ownMember } from "@sunvale/config/values/ownMember";
import { useIsTablet } from "@sunvale/foundation/device/tablet";
import { useNavigation } from "@sunvale/foundation/navigation/navigationContext";
import { getScreenIdForContentType } from "@sunvale/foundation/navigation/routes";
import { parseConfigurationJson } from "@sunvale/foundation/store/pluginConfigurations";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { toSize } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { useInsertionEffect, useRef } from "react";
import { playerManager } from "../playerManager";

/** No player is registered between two films, so the last configuration is kept. */
function usePlayerConfiguration() {
  const last = useRef<Record<string, unknown>>({});
  const configuration = playerManager.getPluginConfiguration() ?? last.current;
  useInsertionEffect(() => {
    last.current = configuration;
  });
  return configuration;
}

/** The modal's configuration. The player's own values come last; each key takes its first valid value. */
export function useConfiguration() {
  const ofPlayer = usePlayerConfiguration();
  const { item } = useNavigation().videoModalState;
  const { rivers, contentTypes, pluginConfigurations } = usePickFromState([
    "rivers",
    "contentTypes",
    "pluginConfigurations",
  ]);
  const screenId = item && getScreenIdForContentType(item, contentTypes);
  const screen = ownMember(rivers, screenId);
  const plugin = Object.values(pluginConfigurations).find(
    (record) => screen && record.plugin.identifier === screen.type,
  );
  const layers = [
    parseConfigurationJson(plugin?.configuration_json),
    screen?.styles,
    screen?.general,
    ofPlayer,
  ];
  const valuesOf = (key: string) => layers.map((layer) => memberOf(layer, key));
  const height = useIsTablet() ? "minimised_height_tablet" : "minimised_height";
  return {
    minimised_height: valuesOf(height).map(toSize).find(isNotNil),
    modal_background_color: valuesOf("modal_background_color").find(
      (value) => typeof value === "string",
    ),
  };
}

export function useBackgroundColor(): string | undefined {
  const { status_background_color } = useTheme();
  return useConfiguration().modal_background_color || asText(status_background_color);
}
