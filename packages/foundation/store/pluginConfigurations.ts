import type { PluginConfigurationRecord } from "@sunvale/config/formats";
import type { PluginRecord } from "../plugins/model";
import { safeParse } from "../values/safeParse";

/** Files contain a record or its JSON text. A text that is not valid JSON is returned unchanged. */
export const parseConfigurationJson = (
  json: PluginConfigurationRecord["configuration_json"],
): unknown => (typeof json === "string" ? safeParse(json) : json);

/** Copies a plugin's record and adds its configuration, which is null if the file has none. */
export const fetchPluginConfiguration =
  (pluginConfigurations: readonly PluginConfigurationRecord[]) =>
  (plugin: PluginRecord): PluginRecord => {
    const found = pluginConfigurations.find(
      (record) => record.plugin.identifier === plugin.identifier,
    );
    return {
      ...plugin,
      configuration: found ? parseConfigurationJson(found.configuration_json) : null,
    };
  };
