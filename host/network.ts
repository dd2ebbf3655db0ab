import { addEventListener, configure, type NetInfoState } from "@react-native-community/netinfo";
import type { ConnectionReport, NetworkService } from "./contract";

/** A connection alone reaches nothing. Where the device does not test its own, the answer of an address tells. */
export function createNetwork(address: string): NetworkService {
  configure({ reachabilityUrl: address, reachabilityTest: async () => true });
  return {
    subscribe(listener) {
      let last: ConnectionReport | undefined;
      return addEventListener((state) => {
        const report = complete(state);
        // Until a new test has ended, the result of the one before holds.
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

/** Details such as the strength of a signal change all the time: only whether there are any concerns the app. */
const saysTheSame = (one: ConnectionReport, other: ConnectionReport) =>
  Boolean(one.details) === Boolean(other.details) &&
  one.type === other.type &&
  one.isConnected === other.isConnected &&
  one.isInternetReachable === other.isInternetReachable;
