import { getHost } from "@sunvale/host/current";
import { isWeb } from "@sunvale/host/platform";

/** `window.alert` takes a single text. */
export function showAlert(title: string, message: string): void {
  const { dialogs } = getHost();
  if (isWeb()) dialogs.alert("", `${title} \n${message}`);
  else dialogs.alert(title, message);
}
