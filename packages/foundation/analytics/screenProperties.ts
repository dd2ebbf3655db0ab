import { moduleMember } from "../plugins/operations";
import { analyticsUtilsLogger } from "./loggers";

/** What every event of a screen carries. */
export interface AnalyticsScreenProperties {
  screen_name?: unknown;
  screen_entry_title?: unknown;
  screen_entry_id?: unknown;
  screen_layout_id?: unknown;
  screen_type?: unknown;
  home_screen?: unknown;
}

const member = (record: unknown, ...path: string[]) => path.reduce(moduleMember, record);

function ofHook(screenData: unknown): AnalyticsScreenProperties {
  return {
    screen_name: member(screenData, "hookPlugin", "name"),
    screen_entry_title: member(screenData, "payload", "title"),
    screen_entry_id: member(screenData, "payload", "id"),
    screen_layout_id: member(screenData, "hookPlugin", "id"),
    screen_type: member(screenData, "hookPlugin", "type"),
    home_screen: member(screenData, "hookPlugin", "home"),
  };
}

/** An entry names the screen that it opens; a screen opened without an entry is its own. */
function ofEntry(screenData: unknown): AnalyticsScreenProperties {
  const type = member(screenData, "type");
  const isScreen = typeof type === "string" && !member(screenData, "targetScreen");
  const screen = isScreen ? screenData : member(screenData, "targetScreen");
  return {
    screen_name: member(screen, "name"),
    screen_entry_title: member(screenData, "title"),
    screen_entry_id: type && !isScreen ? member(screenData, "id") : null,
    screen_layout_id: member(screen, "id"),
    screen_type: member(screen, "type"),
    home_screen: member(screen, "home"),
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

/** Reads them from a hook's screen data, or from an entry with the screen that it opens. */
export function getAnalyticsScreenPropertiesFromScreenData(
  screenData: unknown,
): AnalyticsScreenProperties | undefined {
  if (!screenData) {
    analyticsUtilsLogger.error(
      "mapToScreenPropertiesAndValidate set: screenData not exist, failed to prepare analytics screen data",
    );
    return undefined;
  }
  const properties = member(screenData, "hookPlugin") ? ofHook(screenData) : ofEntry(screenData);
  logMissingKeys(properties);
  analyticsUtilsLogger.debug({
    message: `mapToScreenPropertiesAndValidate: screen properties was succesfully saved screen: ${properties.screen_name}`,
    data: properties,
  });
  return properties;
}
