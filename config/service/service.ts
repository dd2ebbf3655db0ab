import type { DeviceKind } from "./addresses";
import { filesOf, type Look } from "./look";
import { mobileLook, tabletLook } from "./mobile/look";
import { tvLook } from "./tv/look";

const LOOKS: Record<DeviceKind, Look> = { tv: tvLook, mobile: mobileLook, tablet: tabletLook };

/** The configuration files as the service at this address serves them to one kind of device. */
export const configurationFiles = (origin: string, device: DeviceKind = "tv") =>
  filesOf(origin, LOOKS[device]);
