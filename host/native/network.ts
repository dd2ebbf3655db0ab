import { NativeEventEmitter } from "react-native";
import type { ConnectionReport, NetworkService } from "../contract";
import { findModule } from "./modules";

const UNKNOWN: ConnectionReport = {
  type: "unknown",
  isConnected: null,
  isInternetReachable: null,
  details: null,
};

/** Apple's devices do not say whether a connection reaches the internet; none at all has no details. */
function complete(report: Partial<ConnectionReport>): ConnectionReport {
  const isConnected = report.isConnected ?? null;
  return {
    type: report.type ?? UNKNOWN.type,
    isConnected,
    isInternetReachable: report.isInternetReachable ?? isConnected,
    details: report.details ?? (isConnected === false ? {} : null),
  };
}

export const network: NetworkService = {
  subscribe(listener) {
    const module = findModule("RNCNetInfo");
    if (!module) {
      // Nothing waits for a report that never comes.
      listener({ ...UNKNOWN, isConnected: true, isInternetReachable: true, details: {} });
      return () => {};
    }
    let isNews = true;
    const subscription = new NativeEventEmitter(module).addListener(
      "netInfo.networkStatusDidChange",
      (report: Partial<ConnectionReport>) => {
        isNews = false;
        listener(complete(report));
      },
    );
    module.getCurrentState().then(
      (report) => isNews && listener(complete(report)),
      () => isNews && listener(UNKNOWN),
    );
    return () => {
      isNews = false;
      subscription.remove();
    };
  },
};
