import { isTV, isTvOSPlatform } from "@sunvale/host/platform";
import { registerTransportControls } from "../default-player/controlsPort";

/** A television's remote and a phone's touches each have controls of their own; Apple TV brings its own. */
async function loadControls() {
  if (isTvOSPlatform()) return undefined;
  if (isTV()) return (await import("./tv/PlayerControls")).PlayerControls;
  return (await import("./mobile/PlayerControls")).PlayerControls;
}

/** Has the controls of this device ready before a film is first drawn. */
export async function installControls(): Promise<void> {
  registerTransportControls(await loadControls());
}
