/** Milliseconds. */
const SHORTEST_PAUSE = 1000;
const LONGEST_PAUSE = 5 * 60_000;
/** A request that gets no answer ends late. It keeps the others waiting for no longer than this, or one pause. */
const PATIENCE = 5000;
/** After the return of the network, an outage counts as no longer than this. */
const RETURNED = 10_000;

/**
 * Milliseconds before the next request to a service that has failed for this long. A short outage is over soon for
 * the viewer, and a long one brings few requests. `chance`, from 0 to 1, keeps devices from asking all at once.
 */
export const pauseAfter = (outage: number, chance: number): number =>
  Math.min(Math.max(outage / 2, SHORTEST_PAUSE), LONGEST_PAUSE) * (0.5 + chance);

interface Place {
  state: "waiting" | "asked" | "freed";
  /** The service has asked for silence until then. */
  silentUntil: number;
}

/**
 * Decides when failed requests may be repeated: one at a time, in turn, with pauses that grow, until one is answered.
 * Then all others may follow at once; those that still fail go on with long pauses.
 */
export function createTurns<Request>({ now, chance }: { now(): number; chance(): number }) {
  /** The failed requests, in the order of their turns. */
  const places = new Map<Request, Place>();
  /** When the latest of these requests failed for the first time. */
  let since = 0;
  let nextTurn = 0;

  const pause = (shortest = 0) => {
    nextTurn = now() + Math.max(pauseAfter(now() - since, chance()), shortest);
  };

  return {
    /** `silence` is the number of milliseconds for which the service wants to be left alone. */
    failed(request: Request, silence = 0): void {
      if (!places.delete(request)) since = now();
      const silentUntil = now() + silence * (1 + chance() / 2);
      places.set(request, { state: "waiting", silentUntil });
      pause();
    },
    answered(request: Request): void {
      if (!places.delete(request)) return;
      for (const place of places.values()) if (place.state === "waiting") place.state = "freed";
    },
    left(request: Request): void {
      places.delete(request);
    },
    networkReturned(): void {
      const planned = nextTurn;
      since = Math.max(since, now() - RETURNED);
      pause();
      nextTurn = Math.min(nextTurn, planned);
    },
    /** The request whose turn is next, and the time for it. */
    next(): { request: Request; at: number } | undefined {
      let first: { request: Request; at: number } | undefined;
      for (const [request, { state, silentUntil }] of places) {
        if (state === "asked") continue;
        const at = state === "freed" ? silentUntil : Math.max(silentUntil, nextTurn);
        if (!first || at < first.at) first = { request, at };
      }
      return first;
    },
    asked(request: Request): void {
      const place = places.get(request);
      if (place) place.state = "asked";
      pause(PATIENCE);
    },
  };
}
