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

/** Plugins of the first version know these under their old names and manners. */
export const Utils = {
  ...sharedUtils,
  loginPluingUtils: ({ pluginId }: { pluginId: string }) => loginPluginUtils({ pluginId }, String),
  unixTimestampFromNowAppendingTimestamp: (delta: number) => nowInSeconds() + delta,
};
