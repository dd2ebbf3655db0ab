import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useCallback, useEffect, useState } from "react";
import type { ActionContextValue, EntryActionState } from "./useActions";

/** What an action plugin says of an entry, followed for as long as the entry is shown. */
export function useEntryActionState(
  action: ActionContextValue | undefined,
  entry: FeedEntry | undefined,
): [EntryActionState | undefined, (state: EntryActionState) => void] {
  const entryId = entry?.id;
  const isOffered = Boolean(action?.initialEntryState);
  const read = () => ({
    entryId,
    isOffered,
    state: entry && action?.initialEntryState?.(entry),
  });
  const [kept, setKept] = useState(read);
  let current = kept;
  // A cell that is used again shows another entry.
  if (kept.entryId !== entryId || kept.isOffered !== isOffered) {
    current = read();
    setKept(current);
  }

  // An action may answer when its cell has long shown another entry.
  const update = useCallback(
    (state: EntryActionState) =>
      setKept((last) => (last.entryId === entryId ? { ...last, state } : last)),
    [entryId],
  );
  const addListener = action?.addListener;
  const addListeners = action?.addListeners;
  useEffect(() => {
    if (entryId === undefined) return;
    const endings = [
      // At once, while the action is still at work; then what has become of it.
      addListener?.(entryId, update),
      addListeners?.(({ entryState, entry: changed }) => {
        if (changed?.id === entryId) update(entryState);
      }),
    ];
    return () => {
      for (const end of endings) end?.();
    };
  }, [addListener, addListeners, entryId, update]);

  return [current.state, update];
}
