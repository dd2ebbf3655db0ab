import { isRecord } from "@sunvale/config/values/isRecord";
import { ownMember } from "@sunvale/config/values/ownMember";
import { asStoredText } from "@sunvale/foundation/storage/storedText";
import type { Rivers } from "@sunvale/foundation/store/model";
import { isEmpty } from "@sunvale/foundation/values/isEmpty";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { valueAt } from "@sunvale/foundation/values/path";
import { asText } from "@sunvale/foundation/values/text";
import type { DataSource } from "../plugin-utils/pipesClientService";

export const ScreenData = {
  UNDEFINED: "Undefined",
  LOG_IN: "Login",
  LOG_OUT: "Logout",
  LOADING: "Loading",
} as const;

type Screen = { data?: unknown } | null | undefined;
type Configuration = Record<string, unknown> | null | undefined;

export const getParamFromScreen = (key: string, screen: Screen): unknown =>
  memberOf(screen?.data, key);

/** A value from the screen's data, or from the plugin's configuration where the screen has none. */
export function getValueWithFallback(key: string, screen: Screen, configuration: Configuration) {
  const value = getParamFromScreen(key, screen);
  return isEmpty(value) ? configuration?.[key] : value;
}

/** Screens store an address together with its placeholders, the plugin's configuration only the address. */
export function getSource(
  key: string,
  screen: Screen,
  configuration: Configuration,
): DataSource | undefined {
  const value = getParamFromScreen(key, screen);
  if (isRecord(value) && !isEmpty(value)) return value;
  const source = asText(configuration?.[key]);
  return source ? { source } : undefined;
}

/** Whether the layout, or else the plugin's configuration, requires a sign-in for all films that do not rule it out. */
export function isForcedOnAll(screen: Screen, configuration: Configuration): boolean {
  const force = getValueWithFallback("force_authentication_on_all", screen, configuration);
  return (force || "off") !== "off";
}

/** Settings may name a screen by a number. */
export const pluginByScreenId = ({ rivers, screenId }: { rivers: Rivers; screenId: unknown }) =>
  ownMember(rivers, asStoredText(screenId));

export const isHomeScreen = (properties: unknown): unknown =>
  valueAt(properties, "screenData.payload.home") ?? false;
