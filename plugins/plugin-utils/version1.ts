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

export const Utils = {
  ...sharedUtils,
  isPlayerHook,
  loginPluginUtils,
  unixTimestampFromNowAppendingTimestamp,
};
