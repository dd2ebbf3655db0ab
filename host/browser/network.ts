import { refresh } from "@react-native-community/netinfo";
import type { NetworkService } from "../contract";
import { createNetwork } from "../network";

/** A page that lies on the device itself has no server: an address that always answers stands in for it. */
const pageAddress = ({ href, protocol }: Location) =>
  protocol.startsWith("http") ? href : "data:,";

export function createPageNetwork(): NetworkService {
  const network = createNetwork(pageAddress(window.location));
  // Where a browser describes its connection, the library waits for another description and misses these.
  for (const event of ["online", "offline"]) window.addEventListener(event, () => void refresh());
  return network;
}
