import { networkReturn } from "@sunvale/foundation/network/connection";
import { loadOneAhead } from "@sunvale/foundation/plugins/onDemand";
import { getHost } from "@sunvale/host/current";

/** Milliseconds without a key press or a touch before loading begins. */
const QUIET = 2000;
/** Milliseconds between two loads, so that a key press waits for one load at most. */
const PAUSE = 100;
/** Milliseconds after a failure, unless the network returns before. */
const LONG_PAUSE = 30_000;

/** Loads the code that no screen has needed yet, one component after the other, while the viewer is inactive. */
export function loadAhead(): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const wait = (duration: number) => {
    clearTimeout(timer);
    const own = setTimeout(async () => {
      const outcome = await loadOneAhead();
      if (outcome === "nothing left") stop();
      // A key that was pressed during the load has already started the next wait.
      else if (timer === own) wait(outcome === "failed" ? LONG_PAUSE : PAUSE);
    }, duration);
    timer = own;
  };
  const { events } = getHost();
  const subscriptions = [
    events.subscribe("onTvKeyDown", () => wait(QUIET)),
    events.subscribe("touch", () => wait(QUIET)),
    networkReturn.subscribe(() => wait(QUIET)),
  ];
  const stop = () => {
    for (const unsubscribe of subscriptions) unsubscribe();
  };
  wait(QUIET);
}
