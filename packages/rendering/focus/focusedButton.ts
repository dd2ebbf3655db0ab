import { memberOf } from "@sunvale/foundation/values/memberOf";
import { isTvOSPlatform } from "@sunvale/host/platform";

/**
 * The id of the focused button, from a focus event or from the focused element. It is for plugins from outside that
 * follow the focus on all televisions.
 */
export const getFocusedButtonId = (source: unknown): unknown =>
  isTvOSPlatform() ? memberOf(source, "itemID") : memberOf(memberOf(source, "props"), "id");
