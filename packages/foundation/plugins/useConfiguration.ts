import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { populateConfigurationValues } from "@sunvale/config/values/populate";
import { remapUpdatedStyles } from "@sunvale/config/values/updatedKeys";
import { useMemo } from "react";
import { useLocalizedStrings } from "../localization/localizedStrings";
import type { NavigationItem } from "../navigation/model";
import { useCurrentScreenData, useTargetScreenData } from "../navigation/screenHooks";
import {
  type ConfigurationManifest,
  mergeConfigured,
  useLayoutConfiguration,
  usePluginConfiguration,
} from "./configurationHooks";

interface PluginManifest extends ConfigurationManifest {
  identifier?: string;
  type?: string;
  /** Set for plugins that are screens. */
  screen?: unknown;
  styles?: ConfigurationManifest["styles"] & {
    /** The current keys by the former ones. */
    updated_keys?: Readonly<Record<string, string>> | null;
  };
}

interface ConfigurationRequest {
  /** An entry that opens the screen to read; without it, the current screen is read. */
  entry?: NavigationItem | null;
  component?: UIComponentRecord | null;
  pluginIdentifier?: string;
  pluginManifest: PluginManifest;
  skipDefaults?: boolean;
}

const componentStyles = (
  { styles }: UIComponentRecord,
  { styles: section }: PluginManifest,
  skipDefaults: boolean,
): ConfigurationValues =>
  populateConfigurationValues(
    section?.fields ?? [],
    remapUpdatedStyles(section, styles),
    skipDefaults,
  );

/** A plugin's configuration. The layout's settings for this use of the plugin replace the plugin's own. */
export function useConfiguration({
  entry,
  component,
  pluginIdentifier,
  pluginManifest: manifest,
  skipDefaults = false,
}: ConfigurationRequest): ConfigurationValues {
  if (!manifest.identifier && !pluginIdentifier) throw new Error("no plugin id");
  const current = useCurrentScreenData();
  const screen = useTargetScreenData(entry) ?? current;
  const layout = useLayoutConfiguration(screen, manifest, { skipDefaults });
  const plugin = usePluginConfiguration(pluginIdentifier ?? "", manifest);
  const texts = useLocalizedStrings({ localizations: component?.localizations });

  const { styles, general, localizations } = layout;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the manifest is a constant of its module
  const layoutLayer = useMemo<ConfigurationValues>(() => {
    if (manifest.screen) return { ...styles, ...general, ...localizations };
    return component ? { ...componentStyles(component, manifest, skipDefaults), ...texts } : {};
  }, [styles, general, localizations, component, texts, skipDefaults]);

  const { configurationFields, localizations: pluginTexts } = plugin;
  return useMemo(
    () => mergeConfigured(layoutLayer, { ...configurationFields, ...pluginTexts }),
    [layoutLayer, configurationFields, pluginTexts],
  );
}
