import { type DeviceKind, serviceOrigin } from "../service/addresses";
import { remoteConfigurations } from "../service/remoteConfigurations";
import { configurationFiles } from "../service/service";
import { texts } from "../service/texts";

/**
 * The configuration that ships with the app, so that it starts without the network: the service's own files,
 * with the app's texts in place of their addresses.
 */
export const compiledConfiguration = (origin = serviceOrigin(), device: DeviceKind = "tv") => ({
  ...configurationFiles(origin, device),
  remoteConfigurations: remoteConfigurations(origin, texts),
});
