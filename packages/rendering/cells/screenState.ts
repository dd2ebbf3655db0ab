import { useSyncExternalStore } from "react";

interface ScreenRecord {
  selectedEntry?: { id: string | number };
}

const records = new Map<string, ScreenRecord>();
const listeners = new Set<() => void>();

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

/** What a screen remembers for its cells, for the life of the app. */
export function useScreenState(screenKey: string | null | undefined) {
  const record = useSyncExternalStore(subscribe, () =>
    screenKey ? records.get(screenKey) : undefined,
  );
  if (!screenKey) return null;
  return {
    get: <Name extends keyof ScreenRecord>(name: Name): ScreenRecord[Name] => record?.[name],
    setSelectedEntry(id: string | number) {
      records.set(screenKey, { selectedEntry: { id } });
      for (const listener of [...listeners]) listener();
    },
  };
}
