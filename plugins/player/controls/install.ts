import { isTV, isTvOSPlatform } from "@sunvale/host/platform";
import { registerTransportControls } from "../default-player/controlsPort";

/** Televisions and phones have different controls; Apple TV's player draws its own. */
async function loadControls() {
  if (isTvOSPlatform()) return undefined;
  if (isTV()) return (await import("./tv/PlayerControls")).PlayerControls;
  return (await import("./mobile/PlayerControls")).PlayerControls;
}

/** Loads the controls of this device before a film is first drawn. */
export async function installControls(): Promise<void> {
  registerTransportControls(await loadControls());
}
