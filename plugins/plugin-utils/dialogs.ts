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
  /** What is confirmed does no harm. */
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

/** A page shows the message alone. */
const titleOf = ({ title }: Pick<DialogTexts, "title">) => (isWeb() ? "" : title);
