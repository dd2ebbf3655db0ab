import type { ConnectionReport } from "@sunvale/host/contract";
import { createListeners } from "@sunvale/host/listeners";
import { isAndroidPlatform, isApplePlatform, isWeb } from "@sunvale/host/platform";
import { useLatest } from "@sunvale/host/useLatest";
import { createContext, useContext, useEffect } from "react";

/** A Samsung television's report about its network; it only holds the details that changed. */
export interface DeviceNetworkReport {
  online: boolean | null;
  details: Record<string, unknown>;
}

export interface NetworkState extends ConnectionReport {
  deviceStatus: DeviceNetworkReport | null;
}

/** Filled near the top of the app; null outside of it. */
export const NetworkStatusContext = createContext<NetworkState | null>(null);

const isKnown = (value: boolean | null | undefined) => typeof value === "boolean";

export function isConnectionInfoReady(state: NetworkState | null | undefined): boolean {
  if (!state) return false;
  const isReported = isKnown(state.isConnected) && isKnown(state.isInternetReachable);
  if (isWeb()) return isKnown(state.deviceStatus?.online) || isReported;
  return (isApplePlatform() || isAndroidPlatform()) && Boolean(state.details) && isReported;
}

/** Counts as online until the state is known, so that nothing is refused too early. */
export function isOnline(state: NetworkState | null | undefined): boolean {
  if (!state || !isConnectionInfoReady(state)) return true;
  return (
    state.deviceStatus?.online === true ||
    (state.isConnected === true && state.isInternetReachable === true)
  );
}

export function useConnectionInfo(): NetworkState | null;
export function useConnectionInfo(asOnlineFlag: true): boolean;
export function useConnectionInfo(asOnlineFlag?: true): NetworkState | boolean | null {
  const state = useContext(NetworkStatusContext);
  return asOnlineFlag ? isOnline(state) : state;
}

/** Sends an event each time the network is lost or returns. */
export const networkChange = createListeners<void>();

/** Sends an event each time the network returns. */
export const networkReturn = createListeners<void>();

export function useNetworkReturn(act: () => void): void {
  const latest = useLatest(act);
  useEffect(() => networkReturn.subscribe(() => latest.current()), []);
}
