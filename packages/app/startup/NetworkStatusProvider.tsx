/*
 * Keeps the network state for the app and tells plugins when it changes. Host reports and device
 * reports arrive through two subscriptions and are merged into one `state`, which goes to
 * `NetworkStatusContext` and to the effect that calls the plugin hooks. Separately,
 * `networkStatusReady` lets start-up wait, for a limited time, for a first usable report; it has
 * its own subscription and shares no state with the provider.
 */
import { logger } from "@sunvale/foundation/logging/loggers";
import type { PluginList } from "@sunvale/foundation/model";
import {
  type DeviceNetworkReport,
  isConnectionInfoReady,
  isOnline,
  type NetworkState,
  NetworkStatusContext,
} from "@sunvale/foundation/network/connection";
import {
  moduleMember,
  moduleOperation,
  type Operation,
} from "@sunvale/foundation/plugins/operations";
import { usePickFromState } from "@sunvale/foundation/store/storeHooks";
import type { ConnectionReport } from "@sunvale/host/contract";
import { getHost } from "@sunvale/host/current";
import { getPlatform } from "@sunvale/host/platform";
import { type ComponentType, type ReactNode, useEffect, useMemo, useRef, useState } from "react";
import {
  subscribeToDeviceNetworkChanges,
  unsubscribeToDeviceNetworkChanges,
} from "./deviceNetwork";

const NETWORK_HOOKS = [
  "onConnectionLost",
  "onConnectionRestored",
  "onConnectionTypeChanged",
] as const;

type NetworkHooks = Partial<Record<(typeof NETWORK_HOOKS)[number], Operation[]>>;

const UNKNOWN: ConnectionReport = {
  type: "unknown",
  isConnected: null,
  isInternetReachable: null,
  details: null,
};

/** What the plugins offer under each key, in their order. */
export function getNetworkHooks(plugins: PluginList): NetworkHooks {
  // A key that no plugin offers is left out, and `callAllWith` accepts the resulting undefined.
  const hooks: NetworkHooks = {};
  for (const key of NETWORK_HOOKS) {
    const offered = Array.from(plugins).flatMap(
      ({ module }) => moduleOperation(moduleMember(module, "networkHooks"), key) ?? [],
    );
    if (offered.length > 0) hooks[key] = offered;
  }
  return hooks;
}

export const callAllWith = (operations: Operation[] | undefined, value: unknown) => {
  for (const operation of operations ?? []) operation(value);
};

export function NetworkStatusProvider({ children }: { children?: ReactNode }) {
  const { plugins } = usePickFromState(["plugins"]);
  // Collected at the first render; plugins that come later are not asked.
  const [hooks] = useState(() => getNetworkHooks(plugins));
  const [report, setReport] = useState(UNKNOWN);
  const [deviceStatus, setDeviceStatus] = useState<DeviceNetworkReport | null>(null);
  // Memoised because the context's readers and the effect below react to its identity: a new
  // object at each render would rerun them for nothing.
  const state = useMemo<NetworkState>(() => ({ ...report, deviceStatus }), [report, deviceStatus]);

  useEffect(() => getHost().network.subscribe(setReport), []);
  useEffect(() => {
    const id = subscribeToDeviceNetworkChanges(setDeviceStatus);
    return () => unsubscribeToDeviceNetworkChanges(id);
  }, []);

  const online = isOnline(state);
  const last = useRef<{ online: boolean; type: string | null }>({ online: true, type: null });
  useEffect(() => {
    const previous = last.current;
    // Recorded even when the report has no details and nothing is announced, so the next
    // comparison is with the last state seen. At mount this replaces the starting values with
    // those of `UNKNOWN`, and a first detailed `wifi` report then counts as a change of type.
    last.current = { online, type: state.type };
    if (!state.details) return;
    // `state` also changes when only details or the device status do; the comparisons keep the
    // hooks from being called again for the same connection.
    if (online !== previous.online) {
      callAllWith(online ? hooks.onConnectionRestored : hooks.onConnectionLost, state);
    }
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

/** Phones and tablets start with a known network, so that sign-in and offline home are decided rightly. */
const READY_TIMEOUT = 5000;

export function networkStatusReady(environment = "production"): Promise<NetworkState | undefined> {
  const platform = getPlatform();
  // Other platforms, and tests, go on at once with undefined, the same result as when the wait
  // runs out.
  if (environment === "test" || (platform !== "ios" && platform !== "android")) {
    logger.info("skip waiting for network ready");
    return Promise.resolve(undefined);
  }
  return new Promise((resolve) => {
    const finish = (state?: NetworkState) => {
      clearTimeout(timer);
      unsubscribe();
      resolve(state);
    };
    const timer = setTimeout(() => {
      logger.warning("The network gave no usable report: the app starts without one");
      finish();
    }, READY_TIMEOUT);
    // The first report may come while subscribing.
    let unsubscribe = () => {};
    // Set by the first usable report, so that a second one arriving before `finish` has run is
    // ignored.
    let ready: NetworkState | undefined;
    unsubscribe = getHost().network.subscribe((report) => {
      const state = { ...report, deviceStatus: null };
      if (!isConnectionInfoReady(state) || ready) return;
      ready = state;
      logger.info({ message: "net info ready", data: { time: new Date().toISOString() } });
      // Postponed because the host may report during `subscribe`, before `unsubscribe` holds the
      // real function; finishing at once would call the empty one and leave the subscription open.
      queueMicrotask(() => finish(state));
    });
  });
}
