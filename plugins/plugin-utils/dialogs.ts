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
  /** True when confirming deletes nothing: the button then gets no warning colour. */
  isHarmless?: boolean;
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
  isHarmless = false,
  ...texts
}: ConfirmationOptions): void {
  getHost().dialogs.alert(titleOf(texts), texts.message, [
    { text: cancelButtonText, style: "cancel", onPress: cancelCompletion },
    {
      text: okButtonText,
      style: isHarmless ? "default" : "destructive",
      onPress: confirmCompletion,
    },
  ]);
}

/** Browsers' dialogs have no title. */
const titleOf = ({ title }: Pick<DialogTexts, "title">) => (isWeb() ? "" : title);
