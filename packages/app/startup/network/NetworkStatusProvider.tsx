/*
 * Joins the host's connection report and the device's own network status into one state and offers
 * it through NetworkStatusContext. Both sources write to React state, and an effect compares each
 * new state with the previous one. It first sends the app-wide signals networkChange and
 * networkReturn, then calls the functions that plugins offer.
 */
import { attempt } from "@sunvale/foundation/events/attempt";
import {
  type DeviceNetworkReport,
  isOnline,
  type NetworkState,
  NetworkStatusContext,
  networkChange,
  networkReturn,
} from "@sunvale/foundation/network/connection";
import {
  subscribeToDeviceNetworkChanges,
  unsubscribeToDeviceNetworkChanges,
} from "@sunvale/foundation/network/deviceNetwork";
import type { PluginList } from "@sunvale/foundation/plugins/model";
import { moduleOperation, type Operation } from "@sunvale/foundation/plugins/operations";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import { memberOf } from "@sunvale/foundation/values/memberOf";
import type { ConnectionReport } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { type ComponentType, type ReactNode, useEffect, useMemo, useRef, useState } from "react";

const NETWORK_HOOKS = [
  "onConnectionLost",
  "onConnectionRestored",
  "onConnectionTypeChanged",
] as const;

type NetworkHooks = Partial<Record<(typeof NETWORK_HOOKS)[number], Operation[]>>;

/**
 * Stands until the host's first report. Its null details keep the plugins from being called.
 */
const UNKNOWN: ConnectionReport = {
  type: "unknown",
  isConnected: null,
  isInternetReachable: null,
  details: null,
};

/** The functions that plugins offer under each key, in the order of the plugins. */
export function getNetworkHooks(plugins: PluginList): NetworkHooks {
  const hooks: NetworkHooks = {};
  const offers = pluckPath(["module", "networkHooks"], Array.from(plugins));
  for (const key of NETWORK_HOOKS) {
    // The empty array makes flatMap drop plugins without this function. A key that nobody offers
    // stays absent, which callAllWith takes as no operations.
    const offered = offers.flatMap((offer) => moduleOperation(offer, key) ?? []);
    if (offered.length > 0) hooks[key] = offered;
  }
  return hooks;
}

/** The value at a path of each item. */
export const pluckPath = (path: string[], items: readonly unknown[]): unknown[] =>
  items.map((item) => path.reduce(memberOf, item));

export const callAllWith = (operations: Operation[] | undefined, value: unknown) => {
  for (const operation of operations ?? []) attempt("A network hook", () => operation(value));
};

export function NetworkStatusProvider({ children }: { children?: ReactNode }) {
  const { plugins } = usePickFromState(["plugins"]);
  // Collected once, at the first render: plugins that enter the store later are not heard here.
  const [hooks] = useState(() => getNetworkHooks(plugins));
  const [report, setReport] = useState(UNKNOWN);
  const [deviceStatus, setDeviceStatus] = useState<DeviceNetworkReport | null>(null);
  // A new object only when one of the two sources reports, so the effect below and the consumers
  // of the context do not run at every render.
  const state = useMemo<NetworkState>(() => ({ ...report, deviceStatus }), [report, deviceStatus]);

  useEffect(() => getHost().network.subscribe(setReport), []);
  useEffect(() => {
    const id = subscribeToDeviceNetworkChanges(setDeviceStatus);
    return () => unsubscribeToDeviceNetworkChanges(id);
  }, []);

  const online = isOnline(state);
  // The app counts as online at first: a start without network is a loss, a start with network is
  // no return, and the first type is a change.
  const last = useRef<{ online: boolean; type: string | null }>({ online: true, type: null });
  useEffect(() => {
    const previous = last.current;
    // Stored before the check of details, so a change that comes without details reaches the
    // signals above but is not told to plugins with a later report.
    last.current = { online, type: state.type };
    if (online !== previous.online) networkChange.send();
    if (online && !previous.online) networkReturn.send();
    if (!state.details) return;
    if (online !== previous.online) {
      callAllWith(online ? hooks.onConnectionRestored : hooks.onConnectionLost, state);
    }
    // Comes after the calls for loss or return, and passes the type alone instead of the whole
    // state.
    if (state.type !== previous.type) callAllWith(hooks.onConnectionTypeChanged, state.type);
  }, [hooks, online, state]);

  return <NetworkStatusContext.Provider value={state}>{children}</NetworkStatusContext.Provider>;
}

export const withNetworkStatusProvider = <Props extends object>(Component: ComponentType<Props>) =>
  function WithNetworkStatus(props: Props) {
    return (
      <NetworkStatusProvider>
        <Component {...props} />
      </NetworkStatusProvider>
    );
  };
