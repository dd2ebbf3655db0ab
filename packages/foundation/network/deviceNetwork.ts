/*
 * Turns the state changes of a Samsung television's network interface into reports. A subscription
 * passes each raw state to `toDeviceReport`, which finds the state's name in the interface's own
 * table and then its meaning in `REPORTS`. On other platforms there is no interface, so
 * subscribing registers nothing and returns undefined.
 */
import type { TizenNetwork } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { getPlatform } from "@sunvale/host/platform";
import type { DeviceNetworkReport } from "./connection";

/** The meaning of each state of the television's network interface. */
const REPORTS: Record<string, { detail: string; value: boolean | null; online: boolean | null }> = {
  GATEWAY_DISCONNECTED: { detail: "gatewayConnected", value: false, online: false },
  GATEWAY_CONNECTED: { detail: "gatewayConnected", value: true, online: true },
  INTERNET_CONNECTED: { detail: "internetConnected", value: true, online: true },
  INTERNET_DISCONNECTED: { detail: "internetConnected", value: false, online: false },
  LAN_CABLE_ATTACHED: { detail: "lanCableAttached", value: true, online: null },
  LAN_CABLE_DETACHED: { detail: "lanCableAttached", value: false, online: null },
  LAN_CABLE_STATE_UNKNOWN: { detail: "lanCableAttached", value: null, online: null },
  WIFI_MODULE_STATE_ATTACHED: { detail: "wifiModuleStateAttached", value: true, online: null },
  WIFI_MODULE_STATE_DETACHED: { detail: "wifiModuleStateAttached", value: false, online: null },
  WIFI_MODULE_STATE_UNKNOWN: { detail: "wifiModuleStateAttached", value: null, online: null },
};

const getNetwork = (): TizenNetwork | undefined =>
  getPlatform() === "samsung_tv" ? getHost().tizenNetwork : undefined;

export const hasTizenAPIs = () => getNetwork() !== undefined;

export function toDeviceReport(
  networkState: unknown,
  states: Record<string, unknown> | undefined,
): DeviceNetworkReport {
  const details: Record<string, unknown> = {
    internetConnected: null,
    lanCableAttached: null,
    gatewayConnected: null,
    wifiModuleStateAttached: null,
    networkState,
  };
  // The table leads from names to values, so it is searched backwards. If it held
  // GATEWAY_DISCONNECTED as 2, the state 2 would give gatewayConnected false and online false.
  const name = Object.keys(states ?? {}).find((key) => states?.[key] === networkState);
  const report = name === undefined ? undefined : REPORTS[name];
  if (report) details[report.detail] = report.value;
  // Null means that the state does not tell: it is unknown, or only concerns the cable or the
  // Wi-Fi module.
  return { online: report?.online ?? null, details };
}

/** The listener that was added last, because some callers remove it without its id. */
let listenerSlot: number | undefined;

export function subscribeToDeviceNetworkChanges(
  callback: (report: DeviceNetworkReport) => void,
): number | undefined {
  const network = getNetwork();
  // Each subscription takes over the slot, so an earlier listener can then only be removed by the
  // id returned for it.
  listenerSlot = network?.addNetworkStateChangeListener((state) =>
    callback(toDeviceReport(state, network.NetworkState)),
  );
  return listenerSlot;
}

export function unsubscribeToDeviceNetworkChanges(listenerId = listenerSlot): void {
  if (listenerId !== undefined) getNetwork()?.removeNetworkStateChangeListener(listenerId);
}
