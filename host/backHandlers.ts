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
    emit: () => [...handlers].reverse().some(isHandledBy),
  };
}

/** A plugin's handler that fails must not keep the viewer on its screen. */
function isHandledBy(handler: () => boolean): boolean {
  try {
    return handler();
  } catch (error) {
    console.error("A handler of Back failed", error);
    return false;
  }
}
