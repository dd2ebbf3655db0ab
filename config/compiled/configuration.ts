import { serviceOrigin } from "../service/addresses";
import { filesOf, type Look } from "../service/look";
import { remoteConfigurations } from "../service/remoteConfigurations";
import { texts } from "../service/texts";
import { tvLook } from "../service/tv/look";

/**
 * The configuration that ships with the app, so that it starts without the network: the service's own files,
 * with the app's texts in place of their addresses.
 */
export const compiledConfiguration = (origin = serviceOrigin(), look: Look = tvLook) => ({
  ...filesOf(origin, look),
  remoteConfigurations: remoteConfigurations(origin, texts),
});
