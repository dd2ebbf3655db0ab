import { memberOf } from "@sunvale/foundation/values/memberOf";
import { isTvOSPlatform } from "@sunvale/host/platform";

/** The id of the button that a focus event, or the focused element, names. */
export const getFocusedButtonId = (source: unknown): unknown =>
  isTvOSPlatform() ? memberOf(source, "itemID") : memberOf(memberOf(source, "props"), "id");
