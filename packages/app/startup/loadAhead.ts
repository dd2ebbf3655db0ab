import { loadOneAhead } from "@sunvale/foundation/plugins/drawOnDemand";
import { getHost } from "@sunvale/host/current";

/** How long no key was pressed before the viewer counts as looking, not walking. */
const QUIET = 2000;

/** Loads the code that no screen has needed yet, one component after the other, between the viewer's keys. */
export function loadAhead(): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const wait = () => {
    clearTimeout(timer);
    timer = setTimeout(async () => {
      if (await loadOneAhead()) wait();
      else stop();
    }, QUIET);
  };
  const stop = getHost().events.subscribe("onTvKeyDown", wait);
  wait();
}
