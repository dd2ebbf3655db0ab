import { loadOneAhead } from "@sunvale/foundation/plugins/drawOnDemand";
import { getHost } from "@sunvale/host/current";

/** How long the viewer presses and touches nothing before they count as looking, not walking. */
const QUIET = 2000;
/** Between two loads, so that nobody ever waits for more than one. */
const PAUSE = 100;

/** Loads the code that no screen has needed yet, one component after the other, while the viewer does nothing. */
export function loadAhead(): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const wait = (duration: number) => {
    clearTimeout(timer);
    timer = setTimeout(async () => {
      if (await loadOneAhead()) wait(PAUSE);
      else stop();
    }, duration);
  };
  const { events } = getHost();
  const subscriptions = [
    events.subscribe("onTvKeyDown", () => wait(QUIET)),
    events.subscribe("touch", () => wait(QUIET)),
  ];
  const stop = () => {
    for (const unsubscribe of subscriptions) unsubscribe();
  };
  wait(QUIET);
}
