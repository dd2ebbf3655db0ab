import type { FeedEntry } from "@sunvale/foundation/pipes/model";
import { useCallback, useLayoutEffect, useState } from "react";
import type { ActionContextValue, EntryActionState } from "./useActions";

/** The state of an action for an entry, which is kept up to date while the entry is shown. */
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
  // A reused cell shows another entry.
  if (kept.entryId !== entryId || kept.isOffered !== isOffered) {
    current = read();
    setKept(current);
  }

  // An action may answer after its cell has been reused for another entry.
  const update = useCallback(
    (state: EntryActionState) =>
      setKept((last) => (last.entryId === entryId ? { ...last, state } : last)),
    [entryId],
  );
  const addListener = action?.addListener;
  const addListeners = action?.addListeners;
  // Not later, because the state may change between the drawing and its painting.
  useLayoutEffect(() => {
    if (entryId === undefined) return;
    const endings = [
      // The first listener is called at once, while the action is still running; the second one when it has ended.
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
