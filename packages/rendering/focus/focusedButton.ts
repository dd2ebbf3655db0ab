import { moduleMember } from "@sunvale/foundation/plugins/operations";
import { isTvOSPlatform } from "@sunvale/host/platform";

/** The id of the button that a focus event, or the focused element, names. */
export const getFocusedButtonId = (source: unknown): unknown =>
  isTvOSPlatform()
    ? moduleMember(source, "itemID")
    : moduleMember(moduleMember(source, "props"), "id");
