import type { ConfigurationValues } from "@sunvale/config/formats";
import { asStoredText } from "@sunvale/foundation/storage/storedText";
import { asText } from "@sunvale/foundation/values/text";

/** The buttons by their numbers, as keys and logs have them. */
export const LoginButtonsType = { One: "1", Two: "2" } as const;

export type LoginButton = (typeof LoginButtonsType)[keyof typeof LoginButtonsType];

export type MappedButtonProps = ReturnType<typeof getMappedGeneralPropsForButtonType>;

/** Which login a button leads to. */
export function getMappedGeneralPropsForButtonType({
  buttonType,
  props,
}: {
  buttonType: LoginButton;
  props: ConfigurationValues;
}) {
  const read = (key: string) => props[`button_${buttonType}_${key}`];
  return {
    loginType: asText(read("login_type")),
    // A layout may number its screens.
    customScreenId: asStoredText(read("custom_screen_id")),
    customNamespace: asText(read("custom_namespace")),
    customTokenKey: asText(read("custom_token_key")),
    customUserIdKey: asText(read("custom_user_id_key")),
    loginScreenTypeResolver: asText(read("login_screen_type_resolver")),
    loginScreenTypeResolverFallback: asText(read("login_screen_type_resolver_fallback")),
    /**
     * The first button is always there. The other's switch has no field in a manifest that would parse it: any text
     * turns it on.
     */
    buttonLoginEnabled: buttonType === LoginButtonsType.One || Boolean(read("login_enabled")),
  };
}
