import { createListeners } from "@sunvale/host/listeners";
import { useCallback, useSyncExternalStore } from "react";

interface ScreenRecord {
  selectedEntry?: { id: string | number };
}

const records = new Map<string, ScreenRecord>();
const changes = createListeners<void>();

/** The state that a screen keeps for its cells while the app runs. */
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

/** When the selection changes, only the two cells concerned are drawn again. */
export function useIsSelectedEntry(screenKey: string, entryId: string | number | undefined) {
  // Must stay the same function, because the toolkit subscribes again to a new one.
  const isSelected = useCallback(() => {
    const selected = records.get(screenKey)?.selectedEntry;
    return selected !== undefined && selected.id === entryId;
  }, [screenKey, entryId]);
  return useSyncExternalStore(changes.subscribe, isSelected);
}
