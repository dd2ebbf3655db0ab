import type { RuntimeConfigurationUrls } from "@sunvale/config/formats";
import {
  getCellStylesUrl,
  getKeyFromStorage,
  getLayoutUrl,
  readIdentity,
  readSessionItems,
  type SessionItems,
} from "@sunvale/foundation/layouts/layoutFiles";
import { parsePluginConfiguration } from "@sunvale/foundation/plugins/configurationHooks";
import type { PluginRecord } from "@sunvale/foundation/plugins/model";
import { fetchPluginConfiguration } from "@sunvale/foundation/store/pluginConfigurations";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { messageOf } from "@sunvale/foundation/values/messageOf";
import { getHost } from "@sunvale/host/current";
import {
  getPromiseForKey,
  getPromiseForType,
} from "../../startup/configuration/configurationParts";
import { layoutKeys } from "../../startup/configuration/layoutUrls";
import {
  callAssignmentEndpoint,
  clearExperimentInStorage,
  getExperimentFromLocalStorage,
  type StoredExperiment,
  saveExperimentInLocalStorage,
} from "./experiment";
import { pluginLogger } from "./logger";
import { getManifest } from "./manifest";

interface Settings {
  geo_is_enabled?: unknown;
  geo_countries_list?: unknown;
  geo_layout?: unknown;
  experiment_is_enabled?: unknown;
  experiment_id?: unknown;
}

export const isTruthy = (value: unknown) => value === true || value === "true";
export const isFalsy = (value: unknown) => value === false || value === "false";

/** Checkboxes may also be stored as 1. */
const isOn = (value: unknown) => isTruthy(value) || value === 1 || value === "1";

/** Storage returns a text of digits as a number. */
const asId = (value: unknown) =>
  value && (typeof value === "string" || typeof value === "number") ? String(value) : null;

export async function getRemoteConfiguration(urls: RuntimeConfigurationUrls) {
  const { pluginConfigurations = [] } = getHost().appLoader
    ? await getPromiseForType("pluginConfigurations")
    : await getPromiseForKey(urls)("plugin_configurations_url");
  return pluginConfigurations;
}

export const getPluginConfiguration = (plugin: PluginRecord): Settings =>
  parsePluginConfiguration(plugin, getManifest());

/** The settings as the fresh plugin configurations hold them, else those that the app runs with. */
async function getSettings(urls: RuntimeConfigurationUrls, plugin: PluginRecord) {
  const records = await getRemoteConfiguration(urls).catch((error: unknown) => {
    pluginLogger.error({ message: `SelectLayout: ${messageOf(error)}` });
  });
  if (!records) return getPluginConfiguration(plugin);
  const { configuration } = fetchPluginConfiguration(records)(plugin);
  pluginLogger.info({
    message: "selectLayout: pluginConfig from remote",
    data: { configuration },
  });
  if (!isSettings(configuration)) throw new Error("the plugin configurations hold no settings");
  return configuration;
}

const isSettings = (value: unknown): value is Settings =>
  typeof value === "object" && value !== null;

export interface LayoutDecision {
  appData: SessionItems;
  pluginConfig: Settings;
  isTablet: boolean;
  storedData: StoredExperiment;
}

/** The layout that replaces the configured one on this device: chosen by country, else by experiment. */
export async function shouldOverrideLayout({
  appData,
  pluginConfig,
  isTablet,
  storedData,
}: LayoutDecision): Promise<string | null> {
  if (isOn(pluginConfig.geo_is_enabled)) {
    const { geo_countries_list: countries, geo_layout } = pluginConfig;
    const country = appData.countryCode ? getKeyFromStorage("countryCode", appData) : undefined;
    const isListed = Array.isArray(countries) && countries.includes(country);
    return isListed ? asId(geo_layout) : null;
  }
  if (!isOn(pluginConfig.experiment_is_enabled)) {
    await clearExperimentInStorage();
    return null;
  }
  const experiment_id = asId(pluginConfig.experiment_id);
  const storedId = asId(storedData.experiment_id);
  let stored = storedData;
  if (storedId && storedId !== experiment_id) {
    await clearExperimentInStorage();
    stored = {};
  }
  if (isFalsy(stored.assigned)) return null;
  if (isTruthy(stored.assigned) && storedId === experiment_id) {
    return asId(stored.treatment_layout_id);
  }
  return assign(experiment_id, isTablet);
}

/** Asks the service and stores its answer. An invalid answer is not stored, so the next start asks again. */
async function assign(experiment_id: string | null, isTablet: boolean): Promise<string | null> {
  const answer = await callAssignmentEndpoint({ experiment_id });
  const assigned = memberOf(answer, "assigned");
  if (typeof assigned !== "boolean") return null;
  const layoutOf = (name: string) => asId(memberOf(memberOf(answer, "experiment"), name));
  const forTablet = isTablet ? layoutOf("treatment_layout_tablet") : null;
  const layout = assigned ? (forTablet ?? layoutOf("treatment_layout")) : null;
  const treatment_layout_id = layout ?? "";
  await saveExperimentInLocalStorage({ assigned, experiment_id, treatment_layout_id });
  return layout;
}

/** Hosts that load the configuration themselves must load the chosen layout too. */
async function switchLayout(layoutId: string): Promise<void> {
  const { appLoader } = getHost();
  if (!appLoader) return;
  try {
    await appLoader.switchLayout(layoutId, null);
    pluginLogger.info("selectLayout: Overriding layout");
  } catch (error) {
    pluginLogger.info(`selectLayout: Can't switch layout${messageOf(error)}`);
  }
}

/** Other configuration addresses for devices that get a layout of their own; nothing keeps the configured one. */
export async function selectLayout({
  runtimeConfigurationUrls,
  plugin,
  isTablet,
}: {
  runtimeConfigurationUrls: RuntimeConfigurationUrls;
  plugin: PluginRecord;
  isTablet: boolean;
}): Promise<RuntimeConfigurationUrls | null> {
  try {
    const pluginConfig = await getSettings(runtimeConfigurationUrls, plugin);
    const [appData, storedData] = await Promise.all([
      readSessionItems(),
      getExperimentFromLocalStorage(),
    ]);
    const layoutId = await shouldOverrideLayout({ appData, pluginConfig, isTablet, storedData });
    if (!layoutId) {
      pluginLogger.info("Layout Manager: keeping existing layout");
      return null;
    }
    pluginLogger.info(`Layout Manager: overriding layout with ${layoutId}`);
    await switchLayout(layoutId);
    const address = { ...readIdentity(appData), riversConfigurationId: layoutId };
    const keys = layoutKeys(isTablet);
    const urls = {
      ...runtimeConfigurationUrls,
      [keys.layout]: getLayoutUrl(address),
      [keys.cellStyles]: getCellStylesUrl(address),
    };
    pluginLogger.info({ message: "selectLayout: Overriding layout", data: { urls } });
    return urls;
  } catch (error) {
    pluginLogger.warning(`Layout Manager: the configured layout stays: ${messageOf(error)}`);
    return null;
  }
}
