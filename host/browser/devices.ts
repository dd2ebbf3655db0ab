import type { HostIdentity } from "../contract";

/** Every device that one page can be. */
const DEVICES = new Map<string, HostIdentity>([
  ["android_tv", { os: "android", isTV: true }],
  ["android", { os: "android", isTV: false }],
  ["ios", { os: "ios", isTV: false }],
  ["tvos", { os: "ios", isTV: true }],
  ["samsung_tv", { os: "samsung_tv", isTV: true }],
  ["lg_tv", { os: "lg_tv", isTV: true }],
  ["web", { os: "web", isTV: false }],
]);

const DEFAULT_DEVICE = "android_tv";

/** The device that the address asks for, else that of the build. */
export function findDevice(names: (string | null | undefined)[]) {
  const name = names.find((each) => each && DEVICES.has(each)) ?? DEFAULT_DEVICE;
  return { name, identity: DEVICES.get(name) ?? { os: "android", isTV: true } };
}
