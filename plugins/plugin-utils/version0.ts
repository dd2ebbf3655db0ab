import { loginPluginUtils } from "./loginHook";
import { sharedUtils } from "./shared";
import { nowInSeconds } from "./tokenTime";

export {
  Components,
  createLogger,
  DebugFeatures,
  localStorageModule,
  pipesClientService,
  sessionStorageModule,
} from "./shared";

/** `Utils` for plugins from outside that were written for its first version, with the old names and behaviour. */
export const Utils = {
  ...sharedUtils,
  loginPluingUtils: ({ pluginId }: { pluginId: string }) => loginPluginUtils({ pluginId }, String),
  unixTimestampFromNowAppendingTimestamp: (delta: number) => nowInSeconds() + delta,
};
