import type { ConfigurationValues } from "@sunvale/config/formats";
import { insideFrame } from "@sunvale/rendering/views/insideFrame";
import { StyleSheet, View } from "react-native";
import { AccountInfoButton } from "./Button";
import { ButtonColumn, type ColumnFocus } from "./ButtonColumn";
import { InfoView } from "./InfoView";
import { LoginProvider } from "./LoginProvider";
import type { AccountTitles } from "./texts";
import { UserPhoto } from "./UserPhoto";

const sheet = StyleSheet.create({
  column: { ...insideFrame(), alignItems: "center", justifyContent: "center" },
  photo: { alignSelf: "flex-start" },
});

interface AccountInfoProps extends ColumnFocus {
  titles: AccountTitles;
  styles: ConfigurationValues;
  user_image_placeholder: string | undefined;
  onLogoutPress: () => void;
  onDeleteAccount: () => void;
  groupId?: string;
}

/** The viewer's name, with the buttons that sign out and delete the account. */
export function AccountInfo({
  titles,
  styles,
  user_image_placeholder,
  onLogoutPress,
  onDeleteAccount,
  groupId = "kiteframe-user-account-logout",
  ...focus
}: AccountInfoProps) {
  return (
    <View style={sheet.column}>
      <UserPhoto containerStyle={sheet.photo} imageSrc={user_image_placeholder} styles={styles} />
      {titles.user_name_title && (
        <InfoView
          styles={styles}
          titles={{ title_text: titles.account_title, description_text: titles.user_name_title }}
        />
      )}
      <ButtonColumn
        {...focus}
        Button={AccountInfoButton}
        first={{
          id: "button_logout",
          styleKey: "button_logout",
          titleText: titles.logout_title_text,
          onPress: onLogoutPress,
        }}
        groupId={groupId}
        second={
          LoginProvider.getInstance().isDeleteAccountButtonEnabled(styles) && {
            id: "button_delete_account",
            styleKey: "button_delete_account",
            titleText: titles.delete_account_title_text,
            onPress: onDeleteAccount,
          }
        }
        styles={styles}
      />
    </View>
  );
}
