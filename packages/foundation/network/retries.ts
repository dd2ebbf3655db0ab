import type { Unsubscribe } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { networkReturn } from "./connection";
import { createTurns } from "./turns";

export interface Retry {
  /** Sends the request again when its turn comes. */
  failed(silence?: number): void;
  answered(): void;
  /** Nobody needs the answer any more. */
  leave(): void;
}

/**
 * Repeats failed requests in turn while the viewer sees the app. With `followsKeys`, a key of the remote shortens a long
 * pause.
 */
export function createRetries({ followsKeys = false } = {}) {
  const turns = createTurns<() => void>({
    now: () => performance.now(),
    chance: () => Math.random(),
  });
  const members = new Set<() => void>();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let subscriptions: Unsubscribe[] = [];

  function plan(): void {
    clearTimeout(timer);
    const next = turns.next();
    if (!next || getHost().appState.current === "background") return;
    const ask = () => {
      turns.asked(next.request);
      next.request();
      plan();
    };
    timer = setTimeout(ask, next.at - performance.now());
  }

  function subscribe(): void {
    const { appState, events } = getHost();
    const returned = () => {
      turns.networkReturned();
      plan();
    };
    subscriptions = [
      networkReturn.subscribe(returned),
      // The network may have returned while the app was away.
      appState.subscribe((state) => (state === "active" ? returned() : plan())),
    ];
    if (!followsKeys) return;
    const hurry = () => {
      turns.keyPressed();
      plan();
    };
    subscriptions.push(events.subscribe("onTvKeyDown", hurry));
  }

  return {
    join(send: () => void): Retry {
      // Two members may share one function.
      const request = () => send();
      if (members.size === 0) subscribe();
      members.add(request);
      return {
        failed(silence) {
          turns.failed(request, silence);
          plan();
        },
        answered() {
          turns.answered(request);
          plan();
        },
        leave() {
          turns.left(request);
          members.delete(request);
          plan();
          if (members.size > 0) return;
          for (const unsubscribe of subscriptions) unsubscribe();
        },
      };
    },
  };
}
