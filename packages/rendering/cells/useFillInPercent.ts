import type { FeedEntry } from "@sunvale/foundation/model";
import { moduleMember } from "@sunvale/foundation/plugins/operations";
import { toNumberWithDefault } from "@sunvale/foundation/values/numbers";
import { useEffect, useState } from "react";
import { useActionPlugin } from "../actions/useActions";

/** A share between 0 and 1, cut after its second decimal place. */
export function normalizeProgressValue(fallback: number, value: unknown): number {
  const number = toNumberWithDefault(fallback, value);
  // 0.57 * 100 is a hair under 57, which must not become 56.
  const cut = Math.trunc(Number((number * 100).toFixed(6))) / 100;
  return Math.min(1, Math.max(0, cut));
}

/** How much of an entry has been watched, in percent. */
export function useFillInPercent(entry: FeedEntry): number {
  const plugin = useActionPlugin("continue-watching");
  const [first] = useState(entry);
  const [percent, setPercent] = useState(0);
  const getDecoratedItem = plugin?.getDecoratedItem;
  const addDataSourceListener = plugin?.addDataSourceListener;
  useEffect(() => {
    const read = () => {
      const item = getDecoratedItem?.(first);
      if (!item) return;
      const progress = moduleMember(moduleMember(item, "extensions"), "progress");
      setPercent(Math.round(100 * normalizeProgressValue(0, progress ?? 0)));
    };
    read();
    return addDataSourceListener?.(read);
  }, [first, getDecoratedItem, addDataSourceListener]);
  return percent;
}
