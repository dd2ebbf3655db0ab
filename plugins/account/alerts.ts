import { showAlertDialog, showConfirmationDialog } from "../plugin-utils/dialogs";
import type { Texts } from "./texts";

export const showGeneralError = (texts: Texts): void =>
  showAlertDialog({
    title: texts.alert_error_title_text,
    message: texts.alert_general_error_description_text,
    okButtonText: texts.alert_ok_button_text,
  });

export const confirmDeletion = (texts: Texts): Promise<boolean> =>
  new Promise((answer) =>
    showConfirmationDialog({
      title: texts.alert_warning_title_text,
      message: texts.alert_delete_account_description_text,
      okButtonText: texts.alert_confirmation_button_text,
      cancelButtonText: texts.alert_cancelation_button_text,
      confirmCompletion: () => answer(true),
      cancelCompletion: () => answer(false),
    }),
  );
