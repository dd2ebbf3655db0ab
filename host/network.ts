import {
  addEventListener,
  configure,
  type NetInfoState,
  refresh,
} from "@react-native-community/netinfo";
import type { AppStateService, ConnectionReport, NetworkService } from "./contract";

/**
 * A connected device may still have no internet. Where the device does not test that itself, a request to this
 * address does, but only while the viewer sees the app.
 */
export function createNetwork(address: string, appState: AppStateService): NetworkService {
  const isSeen = () => appState.current !== "background";
  configure({
    reachabilityUrl: address,
    reachabilityTest: async () => true,
    reachabilityShouldRun: isSeen,
    reachabilityShortTimeout: 15_000,
    reachabilityLongTimeout: 300_000,
  });
  let timer: ReturnType<typeof setTimeout> | undefined;
  // One test answers all who ask for it at the same time.
  const test = () => {
    clearTimeout(timer);
    timer = setTimeout(refresh, 100);
  };
  appState.subscribe(test);
  return {
    test,
    subscribe(listener) {
      let last: ConnectionReport | undefined;
      return addEventListener((state) => {
        // Without its tests, the library takes the device for offline.
        if (!isSeen()) return;
        const report = complete(state);
        // Null means that a new test is running; until it ends, the previous result holds.
        if (last && report.isInternetReachable === null) return;
        if (last && saysTheSame(last, report)) return;
        last = report;
        listener(report);
      });
    },
  };
}

const complete = (state: NetInfoState): ConnectionReport => ({
  type: state.type,
  isConnected: state.isConnected,
  isInternetReachable: state.isInternetReachable ?? null,
  details: state.details || state.isConnected === false ? { ...state.details } : null,
});

/** Details such as the signal strength change all the time; the app only needs to know whether there are any. */
const saysTheSame = (one: ConnectionReport, other: ConnectionReport) =>
  Boolean(one.details) === Boolean(other.details) &&
  one.type === other.type &&
  one.isConnected === other.isConnected &&
  one.isInternetReachable === other.isInternetReachable;
