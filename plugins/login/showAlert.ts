import { getHost } from "@sunvale/host/current";
import { isWeb } from "@sunvale/host/platform";

/** A page has one text for both. */
export function showAlert(title: string, message: string): void {
  const { dialogs } = getHost();
  if (isWeb()) dialogs.alert("", `${title} \n${message}`);
  else dialogs.alert(title, message);
}
