import { memberOf } from "@sunvale/foundation/values/memberOf";
import { isNotNil } from "@sunvale/foundation/values/nil";
import { valueAt } from "@sunvale/foundation/values/path";

/** Whether the entry asks to be opened without the hook; callers test the answer for truth. */
export const skipHook = (entry: unknown): unknown => valueAt(entry, "extensions.skip_hook");

/** Whether the hook stands before the player: an entry carries the screen that it is about to open. */
export function isPlayerHook(payload: unknown): boolean {
  const isEntry = Object.hasOwn(Object(payload), "targetScreen");
  return (
    memberOf(isEntry ? memberOf(payload, "targetScreen") : payload, "plugin_type") === "player"
  );
}

/** What the entry says about it, else what the one that it belongs to says; null when neither does. */
export function requiresAuthentication(payload: unknown): unknown {
  const settings = ["extensions", "parent.extensions"].map((owner) =>
    valueAt(payload, `${owner}.requires_authentication`),
  );
  return settings.find(isNotNil) ?? null;
}
