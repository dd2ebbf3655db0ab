import type { Host } from "./contract";

let current: Host | undefined;

/** The entry's first import installs the host; tests install another one for each device. */
export function installHost(host: Host): void {
  current = host;
}

export function getHost(): Host {
  if (!current) throw new Error("No host is installed: import the host before the app");
  return current;
}

export function hasHost(): boolean {
  return current !== undefined;
}
