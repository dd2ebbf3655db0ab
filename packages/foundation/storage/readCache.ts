/** Shares read values between all callers until they are marked as changed. */
export interface ReadCache {
  read(namespace: string, key: string, load: () => Promise<string | null>): Promise<string | null>;
  forget(namespace: string, key: string): void;
}

export function createReadCache(secondsToLive = Number.POSITIVE_INFINITY): ReadCache {
  const entries = new Map<string, { value: Promise<string | null>; until: number }>();
  const idOf = (namespace: string, key: string) => JSON.stringify([namespace, key]);

  return {
    read(namespace, key, load) {
      const id = idOf(namespace, key);
      const known = entries.get(id);
      if (known && performance.now() < known.until) return known.value;
      const value = load();
      const entry = { value, until: performance.now() + secondsToLive * 1000 };
      entries.set(id, entry);
      value.catch(() => {
        if (entries.get(id) === entry) entries.delete(id);
      });
      return value;
    },
    forget(namespace, key) {
      entries.delete(idOf(namespace, key));
    },
  };
}
