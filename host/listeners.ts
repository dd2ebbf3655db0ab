/*
 * Keeps listeners in a set: one that is added twice is called once, and a single unsubscribe
 * removes it.
 */
import type { Unsubscribe } from "./contract";

export function createListeners<Event>() {
  const listeners = new Set<(event: Event) => void>();
  return {
    subscribe(listener: (event: Event) => void): Unsubscribe {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    send(event: Event) {
      // Walks through a copy, so a listener that subscribes another during the call does not
      // extend this round.
      for (const listener of [...listeners]) listener(event);
    },
  };
}
