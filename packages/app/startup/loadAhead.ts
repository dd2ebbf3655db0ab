import { loadOneAhead } from "@sunvale/foundation/plugins/drawOnDemand";
import { getHost } from "@sunvale/host/current";

/** How long no key was pressed before the viewer counts as looking, not walking. */
const QUIET = 2000;
/** Between two loads, so that a key never waits for more than one. */
const PAUSE = 100;

/** Loads the code that no screen has needed yet, one component after the other, between the viewer's keys. */
export function loadAhead(): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const wait = (duration: number) => {
    clearTimeout(timer);
    timer = setTimeout(async () => {
      if (await loadOneAhead()) wait(PAUSE);
      else stop();
    }, duration);
  };
  const stop = getHost().events.subscribe("onTvKeyDown", () => wait(QUIET));
  wait(QUIET);
}
