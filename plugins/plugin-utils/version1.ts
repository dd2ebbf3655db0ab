import { isPlayerHook } from "./hookPayload";
import { loginPluginUtils } from "./loginHook";
import { sharedUtils } from "./shared";
import { unixTimestampFromNowAppendingTimestamp } from "./tokenTime";

export {
  Components,
  createLogger,
  DebugFeatures,
  localStorageModule,
  pipesClientService,
  sessionStorageModule,
} from "./shared";

/** `Utils` for plugins from outside. The app's own plugins import what they need from the modules beside this one. */
export const Utils = {
  ...sharedUtils,
  isPlayerHook,
  loginPluginUtils,
  unixTimestampFromNowAppendingTimestamp,
};
