import type { BackHandlers } from "./contract";

export function createBackHandlers(): BackHandlers {
  const handlers: (() => boolean)[] = [];
  return {
    add(handler) {
      handlers.push(handler);
      return () => {
        const index = handlers.lastIndexOf(handler);
        if (index >= 0) handlers.splice(index, 1);
      };
    },
    emit: () => [...handlers].reverse().some((handler) => handler()),
  };
}
