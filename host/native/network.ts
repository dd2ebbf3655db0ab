import type { ConnectionReport, NetworkService } from "../contract";
import { findModule } from "./modules";
import { appState } from "./services";

const ONLINE: ConnectionReport = {
  type: "unknown",
  isConnected: true,
  isInternetReachable: true,
  details: {},
};

export function createNativeNetwork(getAddress: () => string): NetworkService {
  let service: Promise<NetworkService> | undefined;
  return {
    test: () => void service?.then((network) => network.test()),
    subscribe(listener) {
      // The library cannot be loaded without its native half, and callers must not wait for a report that never
      // comes.
      if (!findModule("RNCNetInfo")) {
        listener(ONLINE);
        return () => {};
      }
      service ??= import("../network").then(({ createNetwork }) =>
        createNetwork(getAddress(), appState),
      );
      const subscription = service.then((network) => network.subscribe(listener));
      return () => void subscription.then((unsubscribe) => unsubscribe());
    },
  };
}
