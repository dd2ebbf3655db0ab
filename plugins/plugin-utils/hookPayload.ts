import { getBoolFromConfigValue } from "@sunvale/foundation/values/booleans";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { valueAt } from "@sunvale/foundation/values/path";

/** What the entry says about opening it without the hook. */
export const skipHook = (entry: unknown): unknown => valueAt(entry, "extensions.skip_hook");

/** Whether the hook runs before the player. An entry has the screen that it is about to open as `targetScreen`. */
export function isPlayerHook(payload: unknown): boolean {
  const isEntry = Object.hasOwn(Object(payload), "targetScreen");
  return (
    memberOf(isEntry ? memberOf(payload, "targetScreen") : payload, "plugin_type") === "player"
  );
}

/** The setting of the entry, or else of its parent; null when neither has one. */
export function requiresAuthentication(payload: unknown): boolean | null {
  const settings = ["extensions", "parent.extensions"].map((owner) =>
    valueAt(payload, `${owner}.requires_authentication`),
  );
  const setting = settings.find(isNotNil);
  return setting === undefined ? null : getBoolFromConfigValue(setting);
}
