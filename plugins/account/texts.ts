import type { UIComponentRecord } from "@sunvale/config/formats";
import { useLocalizedStrings } from "@sunvale/foundation/localization/localizedStrings";
import { isNotNil } from "@sunvale/foundation/values/nil";

export const DEFAULT_TEXTS = {
  account_title: "Account",
  logout_title_text: "Logout",
  delete_account_title_text: "Delete Account",
  login_button_1_title_text: "Login 1",
  login_button_2_title_text: "Login 2",
  alert_warning_title_text: "Warning!",
  alert_delete_account_description_text: "Are you sure you want to delete the account?",
  alert_confirmation_button_text: "Yes",
  alert_cancelation_button_text: "No",
  alert_error_title_text: "General Error!",
  alert_general_error_description_text: "Please try again later",
  alert_ok_button_text: "OK",
};

export type Texts = typeof DEFAULT_TEXTS;

/** The component's texts in the viewer's language. */
export function useTexts({ localizations }: Pick<UIComponentRecord, "localizations">): Texts {
  const own = Object.entries(useLocalizedStrings({ localizations }));
  return { ...DEFAULT_TEXTS, ...Object.fromEntries(own.filter(([, text]) => isNotNil(text))) };
}

/** The texts shown to a viewer who is signed in. */
export type AccountTitles = Pick<
  Texts,
  "account_title" | "logout_title_text" | "delete_account_title_text"
> & { user_name_title: string | null };
