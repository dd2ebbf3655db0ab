import { connectToStore } from "@sunvale/foundation/store/connectToStore";

/** What the app-level providers read of the store. */
export const storeConnector = connectToStore(
  ({ components, rivers, appSettings, plugins, pluginConfigurations, remoteConfigurations }) => ({
    components,
    rivers,
    appSettings,
    plugins,
    pluginConfigurations,
    remoteConfigurations,
  }),
);
