import { ownMember } from "@sunvale/config/values/ownMember";
import { isTV } from "@sunvale/host/platform";
import { screenLogger } from "./loggers";
import type { LoginButton, MappedButtonProps } from "./loginButtons";

/** Which kind of login a button leads to. */
export const LoginModelType = {
  Inplayer: "in_player",
  Cleeng: "cleeng",
  AdobePrimetime: "adobe_primetime",
  Oauth2: "oauth_2",
  Oauth2TV: "oauth_2_tv",
  LoginFlow: "login_flow",
  Other: "other",
  TypeMappingResolver: "type_mapping_resolver",
} as const;

/** Where a login plugin stores who is signed in. The namespace is also the plugin's identifier. */
export interface LoginKeysModel {
  title: string;
  tokenKey: string;
  namespace: string;
  userIdKey?: string;
  oauthProviderKey?: string;
  /** The screen that serves the login. */
  screenId?: string;
}

const keySets = (): Partial<Record<string, LoginKeysModel>> => ({
  [LoginModelType.Inplayer]: {
    title: "Inplayer",
    tokenKey: "inplayer_token",
    namespace: "kiteframe-inplayer",
    userIdKey: "com_inplayer_lastEmailUsed",
  },
  [LoginModelType.Cleeng]: {
    title: "Cleeng",
    tokenKey: "cleeng_token",
    namespace: "orvo-cleeng-login",
    userIdKey: "com.cleengMiddleware.lastEmailUsed",
  },
  [LoginModelType.AdobePrimetime]: {
    title: "AdobePrimetime",
    tokenKey: "adobeMediaToken",
    namespace: isTV() ? "adobe-primetime-tv-kf" : "adobe-primetime-auth-kf",
  },
  [LoginModelType.Oauth2]: {
    title: "Oauth2",
    tokenKey: "access_token",
    namespace: "orvo_login_plugin_oauth_2_0",
  },
  [LoginModelType.Oauth2TV]: {
    title: "Oauth2TV",
    tokenKey: "access_token",
    namespace: "orvo_login_plugin_oauth_tv_2_0",
    oauthProviderKey: "auth_provider",
  },
  [LoginModelType.LoginFlow]: {
    title: "LoginFlow",
    tokenKey: "token",
    namespace: "kiteframe-login-flow",
    userIdKey: "username",
  },
});

/** The storage keys of a login plugin that is not in the table, as the layout names them. */
function customKeySet(
  { customNamespace, customTokenKey, customUserIdKey }: MappedButtonProps,
  button: LoginButton,
): LoginKeysModel | undefined {
  if (customNamespace && customTokenKey) {
    return {
      title: "Other",
      tokenKey: customTokenKey,
      namespace: customNamespace,
      userIdKey: customUserIdKey,
    };
  }
  screenLogger.warning(
    `Button ${button} enabled, with type other but custom token key was not defined`,
  );
}

export function chooseKeySet(
  mappedStyles: MappedButtonProps,
  button: LoginButton,
): LoginKeysModel | undefined {
  const { loginType = "", customScreenId: screenId, buttonLoginEnabled } = mappedStyles;
  if (!buttonLoginEnabled) {
    screenLogger.info(`Login button ${button} dissabled`);
    return undefined;
  }
  const keys =
    loginType === LoginModelType.Other
      ? customKeySet(mappedStyles, button)
      : ownMember(keySets(), loginType);
  if (!keys) return undefined;
  const data = { ...keys, screenId };
  screenLogger.debug({ message: `Button ${button} model data keys - ${keys.title}`, data });
  return data;
}

const TYPES_BY_PLUGIN = new Map<string, string>([
  ["adobe-primetime-auth-kf", LoginModelType.AdobePrimetime],
  ["kiteframe-login-oauth-tv-2.0", LoginModelType.Oauth2TV],
  ["orvo_login_plugin_oauth_tv_2_0", LoginModelType.Oauth2TV],
  ["orvo_login_plugin_oauth_2_0", LoginModelType.Oauth2],
  ["kiteframe-login-flow", LoginModelType.LoginFlow],
]);

export function getLoginModelTypeByPluginId(pluginId: string): string | null {
  const type = TYPES_BY_PLUGIN.get(pluginId);
  if (type) return type;
  screenLogger.warning(
    `getLoginModelTypeByPluginId: Failed to determine login plugin type for pluginId ${pluginId}`,
  );
  return null;
}
