/** Milliseconds. */
const SHORTEST_PAUSE = 1000;
const LONGEST_PAUSE = 5 * 60_000;
/** A request that gets no answer ends late. It keeps the others waiting for no longer than this, or one pause. */
const PATIENCE = 5000;
/** After the return of the network, an outage counts as no longer than this. */
const RETURNED = 2000;
/**
 * The longest pause before a request that was never repeated. A key press shortens the current pause to this, and
 * leaves the later ones as long as they are.
 */
const SHORT_WAIT = 11_000;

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
  failures: number;
}

/**
 * Decides when failed requests may be repeated: one at a time, in turn, with pauses that grow, until one is answered.
 * Then all others may follow at once; those that still fail go on with long pauses. Those that have failed most often
 * come last, since they may fail for good. But every second turn belongs to the request that has waited longest, so
 * that none waits for as long as newer ones fail.
 */
export function createTurns<Request>({ now, chance }: { now(): number; chance(): number }) {
  /** The failed requests. The one that has waited longest is the first. */
  const places = new Map<Request, Place>();
  /** When the latest of these requests failed for the first time. */
  let since = 0;
  let nextTurn = 0;
  /** When the latest of these requests was repeated, or failed for the first time. */
  let latest = 0;
  let isTurnOfOldest = false;

  /** Before this time, nothing shortens a pause: the latest request is too recent, or the service wants silence. */
  const earliest = () =>
    Math.max(latest + SHORT_WAIT, ...[...places.values()].map(({ silentUntil }) => silentUntil));
  const pause = (shortest = 0) => {
    nextTurn = now() + Math.max(pauseAfter(now() - since, chance()), shortest);
  };

  return {
    /** `silence` is the number of milliseconds for which the service wants to be left alone. */
    failed(request: Request, silence = 0): void {
      const failures = 1 + (places.get(request)?.failures ?? 0);
      const silentUntil = now() + silence * (1 + chance() / 2);
      if (!places.delete(request)) since = latest = now();
      places.set(request, { state: "waiting", silentUntil, failures });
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
    keyPressed(): void {
      nextTurn = Math.min(nextTurn, earliest());
    },
    /** The request whose turn is next, and the time for it. */
    next(): { request: Request; at: number } | undefined {
      const time = now();
      const waiting = [...places].filter(([, { state }]) => state !== "asked");
      const isAnyNew = waiting.some(([, { failures }]) => failures === 1);
      const turn = isAnyNew ? Math.min(nextTurn, earliest()) : nextTurn;
      let first: { request: Request; at: number; failures: number } | undefined;
      for (const [request, { state, silentUntil, failures }] of waiting) {
        const at = Math.max(time, silentUntil, state === "freed" ? 0 : turn);
        const isPreferred = !isTurnOfOldest && first && failures < first.failures;
        if (!first || at < first.at || (at === first.at && isPreferred)) {
          first = { request, at, failures };
        }
      }
      return first;
    },
    asked(request: Request): void {
      const place = places.get(request);
      if (place) place.state = "asked";
      latest = now();
      isTurnOfOldest = !isTurnOfOldest;
      pause(PATIENCE);
    },
  };
}
