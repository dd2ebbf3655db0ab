import { createListeners } from "@sunvale/host/listeners";
import { useSyncExternalStore } from "react";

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
export const useIsSelectedEntry = (screenKey: string, entryId: string | number | undefined) =>
  useSyncExternalStore(changes.subscribe, () => {
    const selected = records.get(screenKey)?.selectedEntry;
    return selected !== undefined && selected.id === entryId;
  });
