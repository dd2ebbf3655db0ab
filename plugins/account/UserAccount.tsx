import type { ConfigurationValues } from "@sunvale/config/formats";
import { useTheme } from "@sunvale/foundation/theme/themeContext";
import { toNumber, toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { asText } from "@sunvale/foundation/values/text";
import { isTV, isTvOSPlatform } from "@sunvale/host/platform";
import { focusTrails } from "@sunvale/rendering/focus/focusTrails";
import { useInitialFocus } from "@sunvale/rendering/focus/useInitialFocus";
import type { UIComponentProps } from "@sunvale/rendering/model";
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from "react-native";
import { AccountInfo } from "./AccountInfo";
import { LoginFlow } from "./LoginFlow";
import { LoginProvider } from "./LoginProvider";
import { type AccountTitles, type Texts, useTexts } from "./texts";
import { useAccount } from "./useAccount";

const NO_STYLES: ConfigurationValues = {};

const sheet = StyleSheet.create({ loading: { height: 200, justifyContent: "center" } });

/** Shows who is signed in and signs them out, or leads to the sign-in. */
export function UserAccount(props: UIComponentProps) {
  const { component, focused, parentFocus } = props;
  const styles = component.styles ?? NO_STYLES;
  const texts = useTexts(component);
  const { isLoading, isLoggedIn, onLogout, onDeleteAccount, ...logins } = useAccount(props, texts);
  const theme = useTheme();
  const { width } = useWindowDimensions();
  const titles = getTitles(texts);
  const shared = { styles, focused, parentFocus, onDeleteAccount };
  // After a sign-in, viewers may still press OK to go on. Until they press an arrow key, that must not sign them out.
  useInitialFocus(focused && isLoggedIn && !focusTrails.hasMovedOn(), parentFocus?.nextFocusUp);

  const drawContent = () => {
    if (isLoading) {
      return (
        <View style={sheet.loading}>
          <ActivityIndicator color={asText(styles.activity_indicator_color)} />
        </View>
      );
    }
    return isLoggedIn && titles?.user_name_title ? (
      <AccountInfo
        {...shared}
        onLogoutPress={onLogout}
        titles={titles}
        user_image_placeholder={asText(styles.user_image_placeholder)}
      />
    ) : (
      <LoginFlow
        {...shared}
        {...logins}
        isLoggedIn={isLoggedIn}
        localizations={component.localizations}
        onLogout={onLogout}
        titles={titles}
      />
    );
  };

  return (
    <View
      style={{
        maxWidth: "100%",
        width: isTV() ? undefined : width,
        paddingLeft: toNumber(theme.component_padding_left),
        paddingRight: toNumber(theme.component_padding_right),
        paddingBottom: toNumber(theme.component_margin_bottom),
        marginTop: toMargin(styles.custom_margin_top),
        marginBottom: toMargin(styles.custom_margin_bottom),
        alignItems: isTvOSPlatform() ? undefined : "center",
      }}
    >
      {drawContent()}
    </View>
  );
}

/** An empty text means no margin, while an unset one means the default. */
const toMargin = (value: unknown) => (value === "" ? 0 : toNumberWithDefault(20, value));

function getTitles(texts: Texts): AccountTitles | null {
  const model = LoginProvider.getInstance().getLoggedInDataModel();
  return model && { ...texts, user_name_title: model.userId };
}
