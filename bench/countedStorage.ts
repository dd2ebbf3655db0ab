/*
 * Wraps both storage modules of a host in counting proxies that share one counter, and installs
 * the result as the current host. The returned object is live, so callers read `count` after their
 * work.
 */
import type { Host, StorageModule } from "@sunvale/host/contract";
import { installHost } from "@sunvale/host/current";

/** Restarts the device with its stored data, and counts all later calls of its storage. */
export function countStorageCalls(host: Host): { count: number } {
  const calls = { count: 0 };
  const counted = <Module extends StorageModule>(module: Module): Module =>
    new Proxy(module, {
      get(target, name) {
        const member: unknown = Reflect.get(target, name);
        if (typeof member !== "function" || name === "subscribe") return member;
        return (...parameters: unknown[]) => {
          calls.count += 1;
          // Methods run on the module itself, so calls between its own methods aren't counted.
          return member.apply(target, parameters);
        };
      },
    });
  installHost({
    ...host,
    localStorage: counted(host.localStorage),
    sessionStorage: counted(host.sessionStorage),
  });
  return calls;
}
