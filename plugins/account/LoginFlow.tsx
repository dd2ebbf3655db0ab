import type { ConfigurationValues, UIComponentRecord } from "@sunvale/config/formats";
import { asText } from "@sunvale/foundation/values/text";
import { StyleSheet, View } from "react-native";
import { Button } from "./Button";
import { ButtonColumn, type ColumnFocus } from "./ButtonColumn";
import { TextView } from "./InfoView";
import { LoginProvider } from "./LoginProvider";
import type { AccountTitles } from "./texts";
import { useTexts } from "./texts";
import { UserPhoto } from "./UserPhoto";

const sheet = StyleSheet.create({ column: { alignSelf: "stretch", alignItems: "center" } });

const GROUP_ID = "kiteframe-user-account-login";

interface LoginFlowProps extends ColumnFocus {
  styles: ConfigurationValues;
  isLoggedIn: boolean;
  onLogin1: () => void;
  onLogin2: () => void;
  onLogout: () => void;
  onDeleteAccount: () => void;
  localizations: UIComponentRecord["localizations"];
  titles: AccountTitles | null;
}

/** The buttons to sign in, or a button to sign out for a viewer whose name is not known. */
export function LoginFlow({
  styles,
  isLoggedIn,
  onLogin1,
  onLogin2,
  onLogout,
  onDeleteAccount,
  localizations,
  titles,
  ...focus
}: LoginFlowProps) {
  const texts = useTexts({ localizations });
  const column = { ...focus, Button, groupId: GROUP_ID, styles };
  return (
    <View style={sheet.column}>
      <UserPhoto imageSrc={asText(styles.user_image_placeholder)} styles={styles} />
      {isLoggedIn ? (
        <>
          <TextView
            styleKey="info_label_description"
            styles={styles}
            titleText={titles?.user_name_title}
          />
          <ButtonColumn
            {...column}
            first={{
              id: "button_logout",
              styleKey: "button_logout_big",
              titleText: texts.logout_title_text,
              onPress: onLogout,
            }}
            second={
              LoginProvider.getInstance().isDeleteAccountButtonEnabled(styles) && {
                id: "button_delete_account",
                styleKey: "button_delete_account_big",
                titleText: texts.delete_account_title_text,
                onPress: onDeleteAccount,
              }
            }
          />
        </>
      ) : (
        <ButtonColumn
          {...column}
          first={{
            id: "button_1",
            styleKey: "button_1",
            titleText: texts.login_button_1_title_text,
            onPress: onLogin1,
          }}
          second={
            Boolean(styles.button_2_login_enabled) && {
              id: "button_2",
              styleKey: "button_2",
              titleText: texts.login_button_2_title_text,
              onPress: onLogin2,
            }
          }
        />
      )}
    </View>
  );
}
