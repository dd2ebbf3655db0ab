import type { PluginConfigurationRecord } from "@sunvale/config/formats";
import type { PluginRecord } from "../plugins/model";
import { safeParse } from "../values/safeParse";

/** The files hold a record, or its JSON text; a text that is no JSON stands for itself. */
export const parseConfigurationJson = (
  json: PluginConfigurationRecord["configuration_json"],
): unknown => (typeof json === "string" ? safeParse(json) : json);

/** A copy of a plugin's record with its configuration: null when the file holds none. */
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
