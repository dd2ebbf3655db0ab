import type { NetworkService } from "../contract";
import { createNetwork } from "../network";
import { appState } from "./appState";

/**
 * The address whose answer proves that the network works. A page stored on the device has no server, so it uses a
 * data address, which always answers.
 */
const pageAddress = ({ href, protocol }: Location) =>
  protocol.startsWith("http") ? href : "data:,";

export function createPageNetwork(): NetworkService {
  const network = createNetwork(pageAddress(window.location), appState);
  // Where the browser has a connection API, the library listens to that alone and misses these events.
  for (const event of ["online", "offline"]) window.addEventListener(event, network.test);
  return network;
}
