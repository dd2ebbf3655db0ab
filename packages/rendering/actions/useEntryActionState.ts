import type { FeedEntry } from "@sunvale/foundation/model";
import { useCallback, useEffect, useState } from "react";
import type { ActionContextValue, EntryActionState } from "./useActions";

interface Kept {
  entryId: unknown;
  isAvailable: boolean;
  state: EntryActionState | undefined;
}

/** What an action plugin says of an entry, followed for as long as it is shown. */
export function useEntryActionState(
  action: ActionContextValue | undefined,
  entry: FeedEntry | undefined,
): [EntryActionState | undefined, (state: EntryActionState) => void] {
  const entryId = entry?.id;
  const isAvailable = Boolean(entry) && action?.isActionAvailable?.(entry ?? {}) !== false;
  const read = (): Kept => ({
    entryId,
    isAvailable,
    state: isAvailable && entry ? action?.initialEntryState?.(entry) : undefined,
  });
  const [kept, setKept] = useState(read);
  let current = kept;
  // A cell that is used again shows another entry.
  if (kept.entryId !== entryId || kept.isAvailable !== isAvailable) {
    current = read();
    setKept(current);
  }

  const update = useCallback(
    (state: EntryActionState) => setKept((last) => ({ ...last, state })),
    [],
  );
  const addListener = action?.addListener;
  const addListeners = action?.addListeners;
  useEffect(() => {
    if (entryId === undefined) return;
    if (addListener) return addListener(String(entryId), update);
    return addListeners?.(({ entryState, entry: changed }) => {
      if (String(changed.id) === String(entryId)) update(entryState);
    });
  }, [addListener, addListeners, entryId, update]);

  return [current.state, update];
}
