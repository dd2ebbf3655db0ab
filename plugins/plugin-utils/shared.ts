import { localStorage, sessionStorage } from "@sunvale/foundation/storage/storage";
import { ActionButton, FloatingButton } from "./ActionButton";
import { BarView } from "./BarView";
import * as batchStorage from "./batchStorage";
import { showAlertDialog, showConfirmationDialog } from "./dialogs";
import { skipHook } from "./hookPayload";
import { PresentHookPluginOneTime } from "./presentOnce";
import { isTokenExpired } from "./tokenTime";

export { DebugFeatures } from "@sunvale/foundation/storage/debugFeatures";
export { createLogger } from "./logger";
export { pipesClientService } from "./pipesClientService";

export const localStorageModule = () => localStorage;
export const sessionStorageModule = () => sessionStorage;

export const Components = { Buttons: { ActionButton, FloatingButton }, BarView };

/** The part that both versions of `Utils` for plugins from outside have. */
export const sharedUtils = {
  showAlertDialog,
  showConfirmationDialog,
  isTokenExpired,
  skipHook,
  PresentHookPluginOneTime,
  ...batchStorage,
};
