import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { valueAt } from "@sunvale/foundation/values/path";
import { useCallback, useSyncExternalStore } from "react";
import { useActionPlugin } from "../../actions/useActions";

/** A value between 0 and 1, without the digits after the second decimal place. */
export function normalizeProgressValue(fallback: number, value: unknown): number {
  const number = toNumberWithDefault(fallback, value);
  // 0.57 * 100 is slightly less than 57, but must not become 56.
  const cut = Math.trunc(Number((number * 100).toFixed(6))) / 100;
  return Math.min(1, Math.max(0, cut));
}

const noop = () => {};

/** How much of an entry has been watched, in percent. */
export function useFillInPercent(entry: FeedEntry): number {
  const plugin = useActionPlugin("continue-watching");
  const listen = plugin?.addDataSourceListener;
  // Must stay the same function, because the toolkit subscribes again to a new one.
  const subscribe = useCallback((listener: () => void) => listen?.(listener) ?? noop, [listen]);
  return useSyncExternalStore(subscribe, () => {
    const progress = valueAt(plugin?.getDecoratedItem?.(entry), "extensions.progress");
    return Math.round(100 * normalizeProgressValue(0, progress));
  });
}
