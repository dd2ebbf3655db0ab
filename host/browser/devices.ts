import type { HostIdentity } from "../contract";
import { DEVICES, isDeviceName } from "../devices";

/**
 * One page can show every device: the first of these names that is a platform name decides, else it is an Android TV.
 */
export const findDevice = (names: (string | null | undefined)[]): HostIdentity =>
  DEVICES[names.find(isDeviceName) ?? "android_tv"];
