import type { StoreEnhancer } from "redux";

let isHolding = false;
const held = new Set<() => void>();

/** Runs several actions, such as the load of a whole configuration, and updates the screen only once. */
export function batch<Result>(run: () => Result): Result {
  if (isHolding) return run();
  isHolding = true;
  try {
    return run();
  } finally {
    isHolding = false;
    const waiting = [...held];
    held.clear();
    for (const listener of waiting) listener();
  }
}

export const withBatches: StoreEnhancer = (createStore) => (reducer, initialState) => {
  const store = createStore(reducer, initialState);
  return {
    ...store,
    subscribe(listener) {
      const leave = store.subscribe(() => {
        if (isHolding) held.add(listener);
        else listener();
      });
      return () => {
        held.delete(listener);
        leave();
      };
    },
  };
};
