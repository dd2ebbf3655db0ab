import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { populateConfigurationValues, remapUpdatedKeys } from "@sunvale/config/manifest/populate";
import { useMemo } from "react";
import { useLocalizedStrings } from "../localization/localizedStrings";
import type { NavigationItem } from "../model";
import { useCurrentScreenData, useTargetScreenData } from "../navigation/screenHooks";
import {
  type ConfigurationManifest,
  mergeConfigured,
  useLayoutConfiguration,
  usePluginConfiguration,
} from "./configurationHooks";

type Manifest = ConfigurationManifest &
  Parameters<typeof remapUpdatedKeys>[0] & {
    identifier?: string;
    type?: string;
    /** Set for plugins that are screens. */
    screen?: unknown;
    styles?: { updated_keys?: Readonly<Record<string, string>> | null };
  };

interface ConfigurationRequest {
  /** Names the screen to read, by where it leads; otherwise it is the current one. */
  entry?: NavigationItem | null;
  component?: UIComponentRecord | null;
  pluginIdentifier?: string;
  pluginManifest: Manifest;
  skipDefaults?: boolean;
}

/** A component's styles under the keys that the manifest has now. */
function componentStyles(
  { styles = {} }: UIComponentRecord,
  manifest: Manifest,
  skipDefaults: boolean,
): ConfigurationValues {
  const remapped = { ...remapUpdatedKeys(manifest, { styles: styles ?? {} }).styles };
  for (const [old, current] of Object.entries(manifest.styles?.updated_keys ?? {})) {
    if (remapped[old]) remapped[current] = remapped[old];
  }
  return populateConfigurationValues(manifest.styles?.fields ?? [], remapped, skipDefaults);
}

/** What a plugin is configured with, and over it what the layout says for this use of the plugin. */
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
