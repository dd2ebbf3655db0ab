import { serviceOrigin } from "../service/addresses";
import { remoteConfigurations } from "../service/remoteConfigurations";
import { configurationFiles } from "../service/service";
import { texts } from "../service/texts";

/**
 * The configuration that ships with the app, so that it starts without the network: the service's own files,
 * with the app's texts in place of their addresses.
 */
export const compiledConfiguration = (origin = serviceOrigin()) => ({
  ...configurationFiles(origin),
  remoteConfigurations: remoteConfigurations(origin, texts),
});
