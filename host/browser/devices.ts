import type { HostIdentity } from "../contract";
import { DEVICES, isDeviceName } from "../devices";

/** One page can be every device: the first of these platform names that is one, else an Android TV. */
export const findDevice = (names: (string | null | undefined)[]): HostIdentity =>
  DEVICES[names.find(isDeviceName) ?? "android_tv"];
