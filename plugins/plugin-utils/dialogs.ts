import { getHost } from "@sunvale/host/current";
import { isWeb } from "@sunvale/host/platform";

interface DialogTexts {
  title: string;
  message: string;
  okButtonText: string;
}

export interface AlertOptions extends DialogTexts {
  completion?: () => void;
}

export interface ConfirmationOptions extends DialogTexts {
  cancelButtonText: string;
  confirmCompletion?: () => void;
  cancelCompletion?: () => void;
}

export function showAlertDialog({ completion, okButtonText, ...texts }: AlertOptions): void {
  getHost().dialogs.alert(titleOf(texts), texts.message, [
    { text: okButtonText, onPress: completion },
  ]);
}

export function showConfirmationDialog({
  okButtonText,
  cancelButtonText,
  confirmCompletion,
  cancelCompletion,
  ...texts
}: ConfirmationOptions): void {
  getHost().dialogs.alert(titleOf(texts), texts.message, [
    { text: cancelButtonText, style: "cancel", onPress: cancelCompletion },
    { text: okButtonText, style: "destructive", onPress: confirmCompletion },
  ]);
}

/** A page shows the message alone. */
const titleOf = ({ title }: Pick<DialogTexts, "title">) => (isWeb() ? "" : title);
