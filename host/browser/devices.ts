import type { HostIdentity } from "../contract";
import { platformOf } from "../devices";

/** Every device that one page can be; the first unless another is asked for. */
const DEVICES = [
  { os: "android", isTV: true },
  { os: "android", isTV: false },
  { os: "ios", isTV: false },
  { os: "ios", isTV: true },
  { os: "samsung_tv", isTV: true },
  { os: "lg_tv", isTV: true },
  { os: "web", isTV: false },
] as const satisfies HostIdentity[];

/** The first of these platform names that a page can be. */
export const findDevice = (names: (string | null | undefined)[]): HostIdentity =>
  names.map((name) => DEVICES.find((device) => platformOf(device) === name)).find(Boolean) ??
  DEVICES[0];
