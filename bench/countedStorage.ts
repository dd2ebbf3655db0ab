import type { Host, StorageModule } from "@sunvale/host/contract";
import { installHost } from "@sunvale/host/current";

/** Starts the device anew with what it has stored, and counts how often its stores are asked from then on. */
export function countStorageCalls(host: Host): { count: number } {
  const calls = { count: 0 };
  const counted = <Module extends StorageModule>(module: Module): Module =>
    new Proxy(module, {
      get(target, name) {
        const member: unknown = Reflect.get(target, name);
        if (typeof member !== "function" || name === "subscribe") return member;
        return (...parameters: unknown[]) => {
          calls.count += 1;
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
