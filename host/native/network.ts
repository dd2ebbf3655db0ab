import type { ConnectionReport, NetworkService } from "../contract";
import { findModule } from "./modules";

const ONLINE: ConnectionReport = {
  type: "unknown",
  isConnected: true,
  isInternetReachable: true,
  details: {},
};

export function createNativeNetwork(getAddress: () => string): NetworkService {
  let service: Promise<NetworkService> | undefined;
  return {
    subscribe(listener) {
      // The library cannot be loaded without its native half, and callers must not wait for a report that never
      // comes.
      if (!findModule("RNCNetInfo")) {
        listener(ONLINE);
        return () => {};
      }
      service ??= import("../network").then(({ createNetwork }) => createNetwork(getAddress()));
      const subscription = service.then((network) => network.subscribe(listener));
      return () => void subscription.then((unsubscribe) => unsubscribe());
    },
  };
}
