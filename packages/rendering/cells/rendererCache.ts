const LIMIT = 1000;

const names = new WeakMap<object, string>();
let count = 0;

/**
 * Names values by their identity: the number 300 and the text "300" have different names, and so have two equal
 * records.
 */
function nameOf(value: unknown): string {
  if (typeof value !== "object" || value === null) return `${typeof value} ${value}`;
  const known = names.get(value);
  if (known) return known;
  count += 1;
  const name = `record ${count}`;
  names.set(value, name);
  return name;
}

/** Keeps built values, and removes the one that was not used for the longest time. */
export function createCache<Built>() {
  const cache = new Map<string, Built>();
  return (keys: readonly unknown[], build: () => Built): Built => {
    const key = keys.map(nameOf).join("|");
    const built = cache.get(key) ?? build();
    cache.delete(key);
    cache.set(key, built);
    const [oldest] = cache.size > LIMIT ? cache.keys() : [];
    if (oldest !== undefined) cache.delete(oldest);
    return built;
  };
}
