import { valueAt } from "../values/path";
import { analyticsUtilsLogger } from "./loggers";

/** The properties of a screen, which all its events carry. */
export interface AnalyticsScreenProperties {
  screen_name?: unknown;
  screen_entry_title?: unknown;
  screen_entry_id?: unknown;
  screen_layout_id?: unknown;
  screen_type?: unknown;
  home_screen?: unknown;
}

function ofHook(screenData: unknown): AnalyticsScreenProperties {
  return {
    screen_name: valueAt(screenData, "hookPlugin.name"),
    screen_entry_title: valueAt(screenData, "payload.title"),
    screen_entry_id: valueAt(screenData, "payload.id"),
    screen_layout_id: valueAt(screenData, "hookPlugin.id"),
    screen_type: valueAt(screenData, "hookPlugin.type"),
    home_screen: valueAt(screenData, "hookPlugin.home"),
  };
}

/** An entry names the screen that it opens; a screen opened without an entry is its own. */
function ofEntry(screenData: unknown): AnalyticsScreenProperties {
  const type = valueAt(screenData, "type");
  const isScreen = typeof type === "string" && !valueAt(screenData, "targetScreen");
  const screen = isScreen ? screenData : valueAt(screenData, "targetScreen");
  return {
    screen_name: valueAt(screen, "name"),
    screen_entry_title: valueAt(screenData, "title"),
    screen_entry_id: type && !isScreen ? valueAt(screenData, "id") : null,
    screen_layout_id: valueAt(screen, "id"),
    screen_type: valueAt(screen, "type"),
    home_screen: valueAt(screen, "home"),
  };
}

const REQUIRED = [
  ["screen_name", "string"],
  ["screen_layout_id", "string"],
  ["screen_type", "string"],
  ["home_screen", "boolean"],
] as const;
const OPTIONAL = ["screen_entry_title", "screen_entry_id"] as const;

function logMissingKeys(properties: AnalyticsScreenProperties): void {
  for (const [key, type] of REQUIRED) {
    if (typeof properties[key] !== type) {
      analyticsUtilsLogger.error(`CurrentScreenProperities: expected key: ${key} not exist`);
    }
  }
  for (const key of OPTIONAL) {
    if (typeof properties[key] !== "string") {
      analyticsUtilsLogger.debug(`CurrentScreenProperities: optional key: ${key} not exist`);
    }
  }
}

/** Reads the properties from a hook's screen data, or from an entry with the screen that it opens. */
export function getAnalyticsScreenPropertiesFromScreenData(
  screenData: unknown,
): AnalyticsScreenProperties | undefined {
  if (!screenData) {
    analyticsUtilsLogger.error(
      "mapToScreenPropertiesAndValidate set: screenData not exist, failed to prepare analytics screen data",
    );
    return undefined;
  }
  const properties = valueAt(screenData, "hookPlugin") ? ofHook(screenData) : ofEntry(screenData);
  logMissingKeys(properties);
  analyticsUtilsLogger.debug({
    message: `mapToScreenPropertiesAndValidate: screen properties was succesfully saved screen: ${properties.screen_name}`,
    data: properties,
  });
  return properties;
}
