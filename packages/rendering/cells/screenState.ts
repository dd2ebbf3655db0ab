import { createListeners } from "@sunvale/host/listeners";
import { useCallback, useSyncExternalStore } from "react";

interface ScreenRecord {
  selectedEntry?: { id: string | number };
}

const records = new Map<string, ScreenRecord>();
const changes = createListeners<void>();

/** What a screen remembers for its cells, for the life of the app. */
export function useScreenState(screenKey: string | null | undefined) {
  const record = useSyncExternalStore(changes.subscribe, () =>
    screenKey ? records.get(screenKey) : undefined,
  );
  if (!screenKey) return null;
  return {
    get: <Name extends keyof ScreenRecord>(name: Name): ScreenRecord[Name] => record?.[name],
    setSelectedEntry(id: string | number) {
      records.set(screenKey, { selectedEntry: { id } });
      changes.send();
    },
  };
}

/** Another selection redraws only the two cells that it concerns. */
export function useIsSelectedEntry(screenKey: string, entryId: string | number | undefined) {
  // The same function as long as the answer is: the toolkit follows another one with an effect.
  const isSelected = useCallback(() => {
    const selected = records.get(screenKey)?.selectedEntry;
    return selected !== undefined && selected.id === entryId;
  }, [screenKey, entryId]);
  return useSyncExternalStore(changes.subscribe, isSelected);
}
