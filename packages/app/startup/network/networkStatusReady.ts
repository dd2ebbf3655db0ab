import { START_TIMEOUT, within } from "@sunvale/foundation/events/timeLimit";
import { logger } from "@sunvale/foundation/logging/loggers";
import { isConnectionInfoReady, type NetworkState } from "@sunvale/foundation/network/connection";
import { getHost } from "@sunvale/host/current";
import { getPlatform } from "@sunvale/host/platform";

/**
 * Phones and tablets wait for the first report about the network, which decides on the sign-in and the offline home.
 * Without a report, they start as if they were online.
 */
export async function networkStatusReady(
  environment = "production",
): Promise<NetworkState | undefined> {
  if (environment === "test" || !["ios", "android"].includes(getPlatform())) {
    logger.info("skip waiting for network ready");
    return undefined;
  }
  let unsubscribe = () => {};
  const usable = new Promise<NetworkState>((resolve) => {
    unsubscribe = getHost().network.subscribe((report) => {
      const state = { ...report, deviceStatus: null };
      if (isConnectionInfoReady(state)) resolve(state);
    });
  });
  try {
    const state = await within(START_TIMEOUT, usable);
    logger.info({ message: "net info ready", data: { time: new Date().toISOString() } });
    return state;
  } catch {
    logger.warning("The network gave no usable report: the app starts without one");
    return undefined;
  } finally {
    unsubscribe();
  }
}
